import { formatPercentage } from '@/common/stringUtils';
import type { QuestionStatistics } from '@/model/records/activity';
import type { AnswerFields, ExerciseAnswerFeedback } from '@/model/records/answer';
import { readPercentage } from './feedbackGrades';
import { normalizePoints } from './normalizePoints';

export const ungradedQuestionText = '___';
export const undeliveredQuestionGradeText = '---';

/**
 * From 0 to `maxGrade`, or from 0 to 1 if there is none. Null while the teacher has not graded the answer, or while the
 * correct choice is not known.
 */
export function getQuestionGrade(
  answer: Pick<AnswerFields, 'choiceId'> | null | undefined,
  feedback: Pick<ExerciseAnswerFeedback, 'grade'> | null | undefined,
  correctChoiceId: string | null | undefined,
  isMultipleChoice: boolean,
  maxGrade?: number | null,
): number | null {
  const scale = maxGrade || 1;
  if (!answer && !feedback?.grade) return 0;
  if (isMultipleChoice) {
    if (!correctChoiceId) return null;
    return answer?.choiceId === correctChoiceId ? scale : 0;
  }
  const percentage = readPercentage(feedback?.grade);
  return percentage === null ? null : (percentage / 100) * scale;
}

interface GradeTextOptions {
  ungradedText?: string;
  separatorText?: string;
  omitMaxGrade?: boolean;
  decimalPlaces?: number;
}

/** "75%", or "1,5/2,0" when the question gives points. */
export function getQuestionGradeText(
  grade: number | null | undefined,
  maxGrade?: number | null,
  { ungradedText, separatorText = '/', omitMaxGrade = false, decimalPlaces }: GradeTextOptions = {},
) {
  if (typeof grade !== 'number' || Number.isNaN(grade)) {
    return ungradedText || (maxGrade ? `${ungradedQuestionText}/${normalizePoints(maxGrade)}` : ungradedQuestionText);
  }
  if (!maxGrade) return formatPercentage(100 * grade);
  const points = normalizePoints(grade, decimalPlaces);
  return omitMaxGrade ? points : `${points}${separatorText}${normalizePoints(maxGrade)}`;
}

type PartialStatistics = Partial<QuestionStatistics>;

export const getQuestionGradeAverage = ({ questionGradeSum, gradedQuestionCount }: PartialStatistics) =>
  gradedQuestionCount && typeof questionGradeSum === 'number' ? questionGradeSum / gradedQuestionCount : null;

export function getChoiceGradeAverage({ choices, gradedQuestionCount }: PartialStatistics, choiceId: string) {
  const count = choices?.[choiceId];
  return count && gradedQuestionCount ? count / gradedQuestionCount : 0;
}
