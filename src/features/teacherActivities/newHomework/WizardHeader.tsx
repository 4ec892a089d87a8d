import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { DEPRECATED_TextButton } from '@/kit/buttons/DEPRECATED_TextButton';
import { CarouselHeader } from '@/kit/headers/CarouselHeader';

interface WizardHeaderProps {
  /** The button that closes the wizard, or leads back. */
  leftIcon: ReactNode;
  title: string;
  isTitleCentered?: boolean;
  canContinue: boolean;
  onContinue(): void;
}

/** The title of a page of the wizard, and the button that leads to the next page. */
export function WizardHeader({ leftIcon, title, isTitleCentered = false, canContinue, onContinue }: WizardHeaderProps) {
  const button = (
    <DEPRECATED_TextButton
      disabled={!canContinue}
      onPress={onContinue}
      style={styles.button}
      testID="submit-btn"
      text="CONTINUAR"
      textColor={colors.BLUE}
    />
  );
  return (
    <CarouselHeader
      align={isTitleCentered ? 'center' : 'flex-start'}
      contentStyle={isTitleCentered ? styles.centered : styles.wrapped}
      leftIcon={leftIcon}
      rightIcon={isTitleCentered && button}
    >
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {!isTitleCentered && <View style={styles.right}>{button}</View>}
    </CarouselHeader>
  );
}

const styles = styleSheet.create({
  centered: { justifyContent: 'center' },
  // Large letters need a second line.
  wrapped: { flexWrap: 'wrap' },
  right: { marginLeft: 'auto' },
  title: { color: colors.NEUTRAL_XXDARK, flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 17 },
  button: { paddingRight: 16 },
});
