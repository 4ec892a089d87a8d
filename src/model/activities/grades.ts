import { sumBy } from 'es-toolkit';
import { defaultExerciseIdForAssignment } from '@/model/answers/assignmentIds';
import type { Activity, ScoringInfo } from '@/model/records/activity';
import type { ExerciseAnswerFeedback } from '@/model/records/answer';

type Scoring = Partial<Pick<ScoringInfo, 'gradedQuestionCount' | 'studentHomeworkGradeSum'>>;
type Points = { pointsByQuestionId?: Record<string, number | string | null> | null };

/** Some services send points as texts. Undefined for a question without points. */
export const getQuestionMaxGrade = ({ pointsByQuestionId }: Points, questionId: string) =>
  Number(pointsByQuestionId?.[questionId]) || undefined;

/** Null when the activity gives no points: its grades are fractions then. */
export const getHomeworkMaxGrade = ({ pointsByQuestionId }: Points) =>
  sumBy(Object.values(pointsByQuestionId ?? {}), (points) => Number(points ?? 0)) || null;

export const countGradedAnswers = (scoring?: Scoring | null) => scoring?.gradedQuestionCount ?? 0;

export const isFullyGraded = (scoring: Scoring | null | undefined, gradableQuestionCount?: number) =>
  countGradedAnswers(scoring) > 0 && countGradedAnswers(scoring) === gradableQuestionCount;

/** For the teacher: the student's grade from what was graded so far. */
export function computeActivityGradeAverageFromStatistics(
  scoring: Scoring | null | undefined,
  maxGrade: number | null | undefined,
) {
  const count = countGradedAnswers(scoring);
  const sum = scoring?.studentHomeworkGradeSum ?? 0;
  return count ? Number((maxGrade ? sum : sum / count).toFixed(2)) : null;
}

/** For the student: null until every gradable question is graded. */
export function computeStudentActivityGradeAverage(
  activity: Scoring,
  gradableQuestionCount: number | undefined,
  maxGrade: number | null | undefined,
) {
  if (!isFullyGraded(activity, gradableQuestionCount)) return null;
  const sum = activity.studentHomeworkGradeSum ?? 0;
  return maxGrade ? sum : sum / countGradedAnswers(activity);
}

export const getNormalizedExamGrade = (grade: number | null, maxGrade: number) =>
  grade === null ? null : grade / maxGrade;

/** A rounded percentage. Grades of activities that are still open do not count. */
export function getStudentSyllabusGradeAverage(activities: (Scoring & Pick<Activity, 'hasExceededDeadline'>)[]) {
  const ended = activities.filter(({ hasExceededDeadline }) => hasExceededDeadline);
  const count = sumBy(ended, countGradedAnswers);
  return count ? Math.round((100 * sumBy(ended, getGradeSum)) / count) : null;
}

export const getStudentHomeworkGradeAverage = (activity: Scoring & Pick<Activity, 'hasExceededDeadline'>) =>
  getStudentSyllabusGradeAverage([activity]);

/** With `perStudent`, the average points of all students, graded or not; else the average of the graded answers. */
export function getHomeworkGradeAverage(scoringByMembershipId: Record<string, Scoring>, perStudent = false) {
  const students = Object.values(scoringByMembershipId);
  const count = sumBy(students, countGradedAnswers);
  return count ? sumBy(students, getGradeSum) / (perStudent ? students.length : count) : null;
}

const getGradeSum = ({ studentHomeworkGradeSum }: Scoring) => studentHomeworkGradeSum ?? 0;

/** Whether the grade is none of the preset ones: 0, 25, 50, 75 and 100 per cent. */
export function isFeedbackCustomGrade(grade: number | string) {
  const percentage = Number.parseInt(String(grade), 10);
  return !Number.isNaN(percentage) && percentage % 25 !== 0;
}

export const getAssignmentFeedback = (feedbacks: ExerciseAnswerFeedback[]) =>
  feedbacks.find(({ exerciseId }) => String(exerciseId) === defaultExerciseIdForAssignment);
