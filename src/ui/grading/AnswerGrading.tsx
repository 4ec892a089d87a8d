import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useSegmentFont } from '@/kit/contexts/SegmentContext';
import { isHomework } from '@/model/activities/kinds';
import { toGrade } from '@/model/answers/feedbackGrades';
import { DefaultGradeComment } from './DefaultGradeComment';
import { FeedbackComment } from './FeedbackComment';
import { GradeOptions } from './GradeOptions';
import { PublishedInformation } from './PublishedInformation';
import { type FeedbackProps, withAnswerFeedback } from './withAnswerFeedback';

interface AnswerGradingProps extends FeedbackProps {
  canChangeGrade?: boolean;
  /** The question's points, when it gives points. */
  maxGrade?: number | null;
}

/** Under a student's answer: where the teacher gives a grade and writes a comment. */
export function AnswerGrading({
  place,
  activity,
  initialComment,
  initialSelectedGrade,
  isPublished = false,
  canChangeGrade = true,
  maxGrade,
  onFeedbackGradeChange,
  onFeedbackGradeSelected,
  onFeedbackCommentChange,
  onFeedbackCommentSaved,
}: AnswerGradingProps) {
  const comment = initialComment ?? '';
  const grade = toGrade(initialSelectedGrade);
  const isGradable = !activity || !isHomework(activity) || activity.isGraded;
  const fonts = { label: { fontFamily: useSegmentFont('Bold') }, hint: { fontFamily: useSegmentFont('Italic') } };
  return (
    <View style={styles.panel}>
      {!!(grade || comment) && <PublishedInformation isPublished={isPublished} />}
      {isGradable && (
        <>
          <Text style={[styles.label, fonts.label]}>Desempenho:</Text>
          {grade || canChangeGrade ? (
            <GradeOptions
              // A grade that was begun for one answer must not reach the next.
              key={place}
              disabled={!canChangeGrade}
              selectedGrade={grade}
              onSelect={(chosen) => onFeedbackGradeSelected(comment, chosen)}
              onType={onFeedbackGradeChange}
            />
          ) : (
            <Text style={[styles.hint, fonts.hint]}>Comente quando quiser e dê notas em atividades encerradas</Text>
          )}
        </>
      )}
      {grade && <DefaultGradeComment feedbackPercentage={grade} questionMaxGrade={maxGrade} />}
      <FeedbackComment
        place={place}
        comment={initialComment ?? null}
        onChange={(text) => onFeedbackCommentChange(text, grade)}
        onFinish={() => onFeedbackCommentSaved(grade)}
      />
    </View>
  );
}

export const AnswerGradingWithFeedback = withAnswerFeedback(AnswerGrading);

const styles = styleSheet.create({
  panel: { borderTopColor: colors.NEUTRAL_MEDIUM, borderTopWidth: 1, gap: 8, marginTop: 16, paddingTop: 16 },
  label: { color: colors.NEUTRAL_XXDARK, fontSize: 14 },
  hint: { color: colors.NEUTRAL_XDARK, fontSize: 14 },
});
