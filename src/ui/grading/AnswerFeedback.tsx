import { useContext } from 'react';
import { ActivityFeedbackContext } from './ActivityFeedbackContext';
import { AnswerGradeWithFeedback } from './AnswerGrade';
import { AnswerGradingWithFeedback } from './AnswerGrading';
import type { GradedAnswerProps } from './withAnswerFeedback';

/** The grade and comment of an answer, to give or to read. Callers leave it out for multiple choice. */
export function AnswerFeedback(props: GradedAnswerProps & { maxGrade?: number | null }) {
  const rights = useContext(ActivityFeedbackContext);
  if (!rights) return null;
  return rights.canEditFeedback ? (
    <AnswerGradingWithFeedback {...props} canChangeGrade={rights.canEditAnswerGrade} />
  ) : (
    <AnswerGradeWithFeedback {...props} showGrade={rights.showGrade} />
  );
}
