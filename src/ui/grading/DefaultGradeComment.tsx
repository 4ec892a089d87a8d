import { Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { useSegmentFont } from '@/kit/contexts/SegmentContext';
import { getClosestGrade, gradeValues, pointGradeComment, readPercentage } from '@/model/answers/feedbackGrades';

interface DefaultGradeCommentProps {
  feedbackPercentage?: string | null;
  /** The question's points, when it gives points. */
  questionMaxGrade?: number | null;
  scale?: number;
}

/** "75% de acerto, quase lá! Revise o que faltou", or "75% de acerto. Você tirou 3 pontos." if there are points. */
export function DefaultGradeComment({ feedbackPercentage, questionMaxGrade, scale = 1 }: DefaultGradeCommentProps) {
  const fonts = {
    plain: { fontFamily: useSegmentFont() },
    italic: { fontFamily: useSegmentFont('Italic') },
    grade: { fontFamily: useSegmentFont('BoldItalic') },
  };
  const { line } = sheet.get(scale);
  const percentage = readPercentage(feedbackPercentage);
  if (percentage === null) return <Text style={[line, fonts.plain]}>Sem nota atribuída</Text>;

  const { comment, emoji } = questionMaxGrade
    ? { comment: pointGradeComment(percentage, questionMaxGrade), emoji: '' }
    : gradeValues[getClosestGrade(percentage)];
  return (
    <Text style={[line, fonts.plain]}>
      <Text style={fonts.grade}>{`${percentage}%`}</Text>
      <Text style={fonts.italic}>{` ${comment}`}</Text>
      {emoji && ` ${emoji}`}
    </Text>
  );
}

const sheet = ScalableStyleSheet.create({
  line: { color: colors.NEUTRAL_XDARK, flexShrink: 1, fontSize: 14, lineHeight: 18 },
});
