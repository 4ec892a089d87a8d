import { createContext, isValidElement, type ReactNode, useContext } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { flattenChildren } from '@/common/utils';
import type { IconElement } from '../buttons/BaseButton';
import { ChipButton } from '../buttons/ChipButton';
import { CloseButton } from '../buttons/CloseButton';
import { VModal } from './VModal';

export type CenteredModalProps = {
  visible: boolean;
  /** Without this function, only the buttons inside the dialog close it. */
  onRequestClose?: () => void;
  /** The dialog has left. */
  onHide?: () => void;
  primaryColor?: string;
  isBackgroundPrimaryColored?: boolean;
  children?: ReactNode;
};

export type CenteredModalTitleProps = { children: ReactNode; allowFontScaling?: boolean };

export type CenteredModalButtonProps = {
  label: string;
  onPress?: () => void;
  isPrimary?: boolean;
  isDisabled?: boolean;
  icon?: IconElement;
  isUppercase?: boolean;
  allowFontScaling?: boolean;
  /** "auto" fits a long label. */
  width?: number | 'auto';
};

const LookContext = createContext<{ primaryColor: string; isBackgroundPrimaryColored: boolean }>({
  primaryColor: colors.BLUE_TWO,
  isBackgroundPrimaryColored: false,
});

/**
 * A box in the middle of the screen: a title, some content, one or two buttons. Despite the name of this file, it shows
 * in the initial segments, too.
 */
function CenteredModal({
  visible,
  onRequestClose,
  onHide,
  primaryColor = colors.BLUE_TWO,
  isBackgroundPrimaryColored = false,
  children,
}: CenteredModalProps) {
  const items = flattenChildren(children);
  return (
    <LookContext value={{ primaryColor, isBackgroundPrimaryColored }}>
      <VModal
        keyboardAware
        visible={visible}
        onHide={onHide}
        onRequestClose={onRequestClose}
        onOverlayPress={onRequestClose}
        containerStyles={styles.middle}
        modalStyles={[styles.box, isBackgroundPrimaryColored && { backgroundColor: primaryColor }]}
      >
        <ScrollView contentContainerStyle={styles.column} keyboardShouldPersistTaps="handled" style={styles.scrolled}>
          {items.map((item, index) => (
            <View key={isValidElement(item) ? item.key : index} style={index < items.length - 1 && styles.spaced}>
              {item}
            </View>
          ))}
        </ScrollView>
        {onRequestClose && (
          <View style={styles.corner}>
            <CloseButton
              accessibilityLabel="Fechar modal"
              color={colors.NEUTRAL_DARK}
              onPress={onRequestClose}
              style={styles.close}
              testID="close-button"
            />
          </View>
        )}
      </VModal>
    </LookContext>
  );
}

function Title({ children, allowFontScaling = true }: CenteredModalTitleProps) {
  const { isBackgroundPrimaryColored } = useContext(LookContext);
  return (
    <Text allowFontScaling={allowFontScaling} style={[styles.title, isBackgroundPrimaryColored && styles.titleOnColor]}>
      {children}
    </Text>
  );
}

function Button({
  label,
  onPress,
  isPrimary = false,
  isDisabled = false,
  icon,
  isUppercase = true,
  allowFontScaling = true,
  width = layoutConstants.SUBMIT_BUTTON_WIDTH,
}: CenteredModalButtonProps) {
  const { primaryColor, isBackgroundPrimaryColored } = useContext(LookContext);
  return (
    <ChipButton
      allowFontScaling={allowFontScaling}
      color={primaryColor}
      disabled={isDisabled}
      icon={icon}
      label={label}
      onPress={onPress}
      size="LARGE"
      type={isPrimary === isBackgroundPrimaryColored ? 'TEXT_ONLY' : 'FILLED'}
      uppercase={isUppercase}
      width={width}
    />
  );
}

export const FinalSegmentsCenteredModal = Object.assign(CenteredModal, { Title, Button });

const styles = styleSheet.create({
  middle: { flex: 1, justifyContent: 'center', paddingHorizontal: 8 },
  box: { alignSelf: 'center', flexShrink: 1, marginHorizontal: 16, maxWidth: 600, width: '100%' },
  scrolled: { flexGrow: 0, flexShrink: 1 },
  column: { alignItems: 'center', paddingHorizontal: 24, paddingVertical: 40 },
  spaced: { marginBottom: 24 },
  corner: { position: 'absolute', right: 0, top: 0 },
  close: { marginTop: 8 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 20, textAlign: 'center' },
  titleOnColor: { color: colors.NEUTRAL_LIGHTEST },
});
