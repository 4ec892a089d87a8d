import type { ComponentProps } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { getFontScale } from '@/data/selectors/fontScale';
import { useSegmentFont } from '@/kit/contexts/SegmentContext';
import { useAppSelector } from '@/store/hooks';
import { CommentBalloon } from './CommentBalloon';
import { DefaultGradeComment } from './DefaultGradeComment';
import { FeedbackAuthor } from './FeedbackAuthor';
import { type FeedbackProps, withAnswerFeedback } from './withAnswerFeedback';

interface AnswerGradeProps extends Partial<FeedbackProps> {
  /** Absent until the feedback and the teachers are loaded, and for a teacher who has left the school. */
  author?: ComponentProps<typeof FeedbackAuthor>['author'];
  fontScale: number;
  maxGrade?: number | null;
  showGrade?: boolean;
}

/** Under an answer: the grade and the teacher's comment, to read. */
export function AnswerGrade({
  activity,
  initialComment: comment,
  initialSelectedGrade,
  timestamp,
  author,
  fontScale,
  maxGrade,
  showGrade = true,
}: AnswerGradeProps) {
  const fonts = { plain: { fontFamily: useSegmentFont() }, bold: { fontFamily: useSegmentFont('Bold') } };
  const hasGrade = showGrade && !!activity?.isGraded;
  if (!hasGrade && !comment) return null;

  const styles = sheet.get(fontScale);
  return (
    <View style={styles.block}>
      {hasGrade && (
        <View style={styles.grade}>
          <Text style={[styles.text, fonts.bold]}>Desempenho:</Text>
          <View style={styles.rest}>
            <DefaultGradeComment
              feedbackPercentage={initialSelectedGrade}
              questionMaxGrade={maxGrade}
              scale={fontScale}
            />
          </View>
        </View>
      )}
      {!!comment && (
        <CommentBalloon
          scale={fontScale}
          title={author && <FeedbackAuthor author={author} fontScale={fontScale} timestamp={timestamp} />}
        >
          <Text style={[styles.text, fonts.plain]}>{comment}</Text>
        </CommentBalloon>
      )}
    </View>
  );
}

function AnswerGradeOfReader(props: Omit<AnswerGradeProps, 'author' | 'fontScale'>) {
  const { teacherId } = props;
  const fontScale = useAppSelector(getFontScale);
  const author = useAppSelector(({ teachers }) => (teacherId ? teachers[teacherId] : undefined));
  return <AnswerGrade {...props} author={author} fontScale={fontScale} />;
}

export const AnswerGradeWithFeedback = withAnswerFeedback(AnswerGradeOfReader);

const sheet = ScalableStyleSheet.create({
  block: {
    borderTopColor: colors.NEUTRAL_MEDIUM,
    borderTopWidth: 1,
    gap: 16,
    marginTop: 16,
    paddingTop: 16,
  },
  grade: { columnGap: 8, flexDirection: 'row', flexWrap: 'wrap' },
  // The grade wraps below its label if large letters leave too little room beside it.
  rest: { flexBasis: 130, flexGrow: 1 },
  text: { color: colors.NEUTRAL_XXDARK, fontSize: 14, lineHeight: 17 },
});
