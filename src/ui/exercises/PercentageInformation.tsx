import { useContext } from 'react';
import { Text, View } from 'react-native';
import { formatPercentage } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { SegmentContext } from '@/kit/contexts/SegmentContext';

interface PercentageInformationProps {
  /** From 0 to 1. Null while nothing is known of the class. */
  choiceRate?: number | null;
  isCorrect: boolean;
  choiceLetter: string;
  scale: number;
}

/** How many of the class chose this alternative. */
export function PercentageInformation({ choiceRate, isCorrect, choiceLetter, scale }: PercentageInformationProps) {
  const segment = useContext(SegmentContext);
  if (!choiceRate || choiceRate < 0) return null;
  const styles = sheet.get(scale);
  const color = isCorrect ? colors.FEEDBACK_POSITIVE_DARK : colors.FEEDBACK_DANGER_DARKEST;
  return (
    <View style={[styles.chip, isCorrect && styles.correct]}>
      <Text style={[styles[segment], { color }]}>
        {`${formatPercentage(choiceRate * 100)} da turma escolheu ${choiceLetter}`}
      </Text>
      {isCorrect && <Text style={[styles.note, { color }]}>Alternativa correta</Text>}
    </View>
  );
}

const sheet = ScalableStyleSheet.create({
  chip: {
    backgroundColor: colors.FEEDBACK_DANGER_LIGHTEST,
    borderRadius: 6,
    marginTop: 8,
    paddingHorizontal: 12,
    paddingVertical: 8,
  },
  correct: { backgroundColor: colors.FEEDBACK_POSITIVE_LIGHTEST },
  initial: { fontFamily: 'Nunito-Regular', fontSize: 16 },
  final: { fontFamily: 'Lato-Bold', fontSize: 16, letterSpacing: -0.4 },
  note: { fontFamily: 'Lato-Italic', fontSize: 13 },
});
