/*
 * Stacks a Header over the children and fills the screen with them. `buttonType` picks the button
 * at the left, whose press calls `onEscape`; without a type the header remains, but empty, and
 * `onEscape` has nothing to call it.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CloseButton } from '../buttons/CloseButton';
import { BackButton } from '../buttons/iconButtons';
import { Header } from './Header';

export type EscapableViewProps = {
  buttonType?: 'back' | 'close';
  onEscape?: () => void;
  buttonColor?: string;
  /**
   * Colours the header and not the area of the children. Left out, the header keeps its default.
   */
  backgroundColor?: string;
  children?: ReactNode;
};

/**
 * The keys are the values that `buttonType` may have.
 */
const buttons = { back: BackButton, close: CloseButton };

/** A whole screen with nothing in its header but the way out. */
export function EscapableView({
  buttonType,
  onEscape,
  buttonColor = colors.NEUTRAL_DARKEST,
  backgroundColor,
  children,
}: EscapableViewProps) {
  const Button = buttonType && buttons[buttonType];
  return (
    <View style={styles.screen}>
      <Header
        bgColor={backgroundColor}
        leftComponent={Button && <Button color={buttonColor} onPress={onEscape} style={styles.button} />}
      />
      {children}
    </View>
  );
}

const styles = styleSheet.create({ screen: { flex: 1 }, button: { alignSelf: 'center' } });
