import type { ReactNode } from 'react';
import { ButtonColors, colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { BackButton } from '@/kit/buttons/iconButtons';
import { CarouselHeader } from '@/kit/headers/CarouselHeader';

interface ActivityHeaderProps {
  /** Without it there is no button to go back. */
  onExitButtonPress?(): void;
  /** Without it there is no button to hand in. */
  onSubmit?(): void;
  /** Greys the button where false. In the newer interface it can still be pressed, and tells what is missing. */
  enableSubmitButton?: boolean;
  shouldShowActivityNewInterface?: boolean;
  children?: ReactNode;
}

/** The bar over a student's assignment. */
export const ActivityHeader = ({
  onExitButtonPress,
  onSubmit,
  enableSubmitButton = true,
  shouldShowActivityNewInterface = false,
  children,
}: ActivityHeaderProps) => (
  <CarouselHeader
    containerStyle={styles.bar}
    contentStyle={styles.content}
    leftIcon={
      onExitButtonPress && <BackButton color={colors.NEUTRAL_DARK} onPress={onExitButtonPress} testID="exit-btn" />
    }
    rightIcon={
      onSubmit && (
        <ChipButton
          color={enableSubmitButton ? ButtonColors.DARK_BLUE : colors.NEUTRAL_DARK}
          disabled={!shouldShowActivityNewInterface && !enableSubmitButton}
          label="Entregar"
          onPress={onSubmit}
          size="SMALL"
          testID="submit-btn"
        />
      )
    }
  >
    {children}
  </CarouselHeader>
);

const styles = styleSheet.create({
  bar: { borderBottomColor: colors.NEUTRAL_MEDIUM, borderBottomWidth: 1, paddingRight: 16 },
  content: { paddingRight: 8 },
});
