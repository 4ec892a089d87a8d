import { ActivityAnswer } from '@/model/models/ActivityAnswer';
import type { Activity } from '@/model/records/activity';
import { defaultExerciseIdForAssignment } from './assignmentIds';
import type { AnswersByExerciseId } from './getAnswer';

type Answers = AnswersByExerciseId<ActivityAnswer>;

/**
 * The answers for the exercises that the activity has now: the service refuses answers to exercises that were taken
 * out, and wants one, if only a blank, for each new exercise.
 */
export function fitAnswers(
  answers: Answers,
  { id, exerciseIds }: Pick<Activity, 'id' | 'exerciseIds'>,
  memberId: string,
): Answers {
  const blank = (exerciseId: string) => new ActivityAnswer({ activityId: id, exerciseId, memberId });
  const whole = answers[defaultExerciseIdForAssignment];
  return {
    ...(whole && { [defaultExerciseIdForAssignment]: whole }),
    ...Object.fromEntries(exerciseIds.map((exerciseId) => [exerciseId, answers[exerciseId] ?? [blank(exerciseId)]])),
  };
}
