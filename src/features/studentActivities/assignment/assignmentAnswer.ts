import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import { getHandInObstacles, getPhotoAdvice } from '@/model/activities/handInObstacles';
import { createFakeExerciseForAssignments } from '@/model/activities/newActivity';
import { defaultExerciseIdForAssignment, defaultQuestionIdForAssignment } from '@/model/answers/assignmentIds';
import { getAssignmentAnswer } from '@/model/answers/getAnswer';
import { isAnswered } from '@/model/answers/isAnswered';
import type { AppState } from '@/store/appReducer';
import { findLostPhotos } from '../findLostPhotos';

/** An assignment is answered as a whole: this stands for its one exercise. */
export const wholeAssignment = createFakeExerciseForAssignments();

export const answerIds = { exerciseId: defaultExerciseIdForAssignment, questionId: defaultQuestionIdForAssignment };

export const getMyAssignmentAnswer = (state: AppState, activityId: string, hasActivityEnded = false) =>
  getAssignmentAnswer(getMyActivityAnswers(state, { activityId, hasActivityEnded }));

/** What the student has to mend before the assignment can be handed in; null for nothing. */
export async function findObstacle(state: AppState, activityId: string): Promise<string | null> {
  const answer = getMyAssignmentAnswer(state, activityId);
  if (!answer || !isAnswered(answer)) return 'Responda a atividade antes de entregar';
  const answers = { [answerIds.exerciseId]: [answer] };
  const work = { exercises: [wholeAssignment], answers, photoUploads: state.photoUploads };
  return getPhotoAdvice(getHandInObstacles(work, await findLostPhotos(work)));
}
