import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors, StudyGuideColors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { ToolbarHeader } from '@/kit/headers/ToolbarHeader';

interface StudyPlanActivityChromeProps {
  title: string;
  onClose(): void;
  /** Absent once the step is done. */
  onMarkAsDone?(): void;
  /** Whether something is left to do, or the device is offline. */
  isMarkAsDoneButtonDisabled: boolean;
  isMarkAsDoneUpdateInProgress: boolean;
  chapterHelpButton?: ReactNode;
  exercisesMenu?: ReactNode;
  children: ReactNode;
}

/** The frame of every step, with the button that closes the screen, and the one that marks the step as done. */
export const StudyPlanActivityChrome = ({
  title,
  onClose,
  onMarkAsDone,
  isMarkAsDoneButtonDisabled,
  isMarkAsDoneUpdateInProgress,
  chapterHelpButton,
  exercisesMenu,
  children,
}: StudyPlanActivityChromeProps) => (
  <View style={styles.screen}>
    <View style={styles.dark}>
      <ToolbarHeader
        align="flex-start"
        bgColor={colors.NEUTRAL_DARKEST}
        extraStyle={styles.bar}
        leftIcon={<CloseButton color={colors.NEUTRAL_LIGHTEST} onPress={onClose} />}
        rightIcon={
          <View style={styles.buttons}>
            {chapterHelpButton}
            {onMarkAsDone && (
              <ChipButton
                color={StudyGuideColors.ORANGE}
                disabled={isMarkAsDoneButtonDisabled || isMarkAsDoneUpdateInProgress}
                label={isMarkAsDoneUpdateInProgress ? 'Concluindo...' : 'Concluir'}
                onPress={onMarkAsDone}
                // A narrow button: large letters leave little room for `title`.
                paddingHorizontal={16}
              />
            )}
          </View>
        }
      >
        <Text maxFontSizeMultiplier={1.3} numberOfLines={1} style={styles.title}>
          {title}
        </Text>
      </ToolbarHeader>
      {exercisesMenu}
    </View>
    <View style={styles.body}>{children}</View>
  </View>
);

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  dark: { backgroundColor: colors.NEUTRAL_DARKEST },
  bar: { alignItems: 'center', paddingRight: 12 },
  buttons: { alignItems: 'center', flexDirection: 'row', gap: 8 },
  title: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 16, paddingRight: 8 },
  body: { flex: 1 },
});
