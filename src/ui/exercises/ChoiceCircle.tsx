import FontAwesome from '@expo/vector-icons/FontAwesome';
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';

export interface ChoiceState {
  isSelected: boolean;
  /** Both are false while the solution is hidden. */
  isCorrect: boolean;
  isIncorrect: boolean;
}

/** The width of the circle with normal letters, in points. */
export const circle = 38;

interface ChoiceCircleProps extends ChoiceState {
  letter: string;
  scale: number;
  /** Screen readers then say the letter together with the choice. Android's would else leave it out there. */
  isInButton: boolean;
}

/** The letter of a choice, or how it was judged. */
export function ChoiceCircle({ letter, scale, isInButton, ...state }: ChoiceCircleProps) {
  const styles = sheet.get(scale);
  const { isSelected, isCorrect, isIncorrect } = state;
  const verdict = isCorrect ? ', alternativa correta.' : isIncorrect ? ', alternativa errada.' : '.';
  return (
    <View
      accessible={!isInButton}
      accessibilityLabel={letter + verdict}
      aria-selected={isSelected}
      style={[styles.disc, isSelected && styles.selected, isIncorrect && styles.incorrect, isCorrect && styles.correct]}
    >
      {isCorrect ? (
        <MaterialCommunityIcons name="check-bold" size={20 * scale} color={colors.FEEDBACK_POSITIVE_DARK} />
      ) : isIncorrect ? (
        <FontAwesome name="close" size={20 * scale} color={colors.FEEDBACK_DANGER_DARKEST} />
      ) : (
        <Text maxFontSizeMultiplier={1.3} style={[styles.letter, isSelected && styles.selectedLetter]}>
          {letter}
        </Text>
      )}
    </View>
  );
}

const sheet = ScalableStyleSheet.create({
  disc: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderColor: colors.BUTTON_BLUE_MEDIUM,
    borderRadius: circle / 2,
    borderWidth: 1,
    height: circle,
    justifyContent: 'center',
    width: circle,
  },
  selected: { backgroundColor: colors.BUTTON_BLUE_MEDIUM },
  correct: { backgroundColor: colors.NEUTRAL_LIGHTEST, borderColor: colors.FEEDBACK_POSITIVE_DARKEST },
  incorrect: { backgroundColor: colors.NEUTRAL_LIGHTEST, borderColor: colors.FEEDBACK_DANGER_DARKEST },
  letter: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 20 },
  selectedLetter: { color: colors.NEUTRAL_LIGHTEST },
});
