import type { AnswersByExerciseId } from '@/model/answers/getAnswer';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { Activity } from '@/model/records/activity';
import type { ExerciseAnswerFeedback } from '@/model/records/answer';
import { getShouldShowStudentGrades } from './access';
import { computeStudentActivityGradeAverage, getHomeworkMaxGrade, isFullyGraded } from './grades';
import { getProcessedQuestionsInfo } from './questionEntries';
import { getActivityQuestionInfo } from './questionRows';

interface ClosedActivity {
  activity: Activity;
  answers: AnswersByExerciseId;
  feedbacks: ExerciseAnswerFeedback[];
  isActivitySubmitted: boolean;
  areSolutionsAwaited?: boolean;
}

/** What a student's answers to a closed activity were worth. */
export function getStudentGrades({ activity, isActivitySubmitted, ...known }: ClosedActivity) {
  const shouldShowStudentGrades = getShouldShowStudentGrades(activity, isActivitySubmitted);
  const maxGrade = getHomeworkMaxGrade(activity);
  return {
    shouldShowStudentGrades,
    maxGrade,
    /** Points, or a fraction where the activity gives none. Null until all is graded, or when it is not to be seen. */
    grade: shouldShowStudentGrades
      ? computeStudentActivityGradeAverage(activity, activity.gradableQuestionCount, maxGrade)
      : null,
    getQuestions: (exercises: ExerciseV2[]) =>
      getProcessedQuestionsInfo({
        ...known,
        isFullyGraded: isFullyGraded(activity, activity.gradableQuestionCount),
        questionsInfo: getActivityQuestionInfo({ activity, exercises }),
        shouldShowStudentGrades,
      }),
  };
}
