import { defaultExerciseIdForAssignment, defaultQuestionIdForAssignment } from '@/common/constants';
import { getMyAnswer } from '@/data/selectors/myAnswer';
import { getPhotosToLookFor } from '@/model/activities/handInObstacles';
import { createFakeExerciseForAssignments } from '@/model/activities/newActivity';
import { isAnswered } from '@/model/answers/isAnswered';
import { fileExists } from '@/platform/files/fileExists';
import type { AppState } from '@/store/appReducer';

/** An assignment is answered as a whole: this stands for its one exercise. */
export const wholeAssignment = createFakeExerciseForAssignments();

export const answerIds = { exerciseId: defaultExerciseIdForAssignment, questionId: defaultQuestionIdForAssignment };

export const getAssignmentAnswer = (state: AppState, activityId: string, isClosed = false) =>
  getMyAnswer(state, { activityId, ...answerIds }, isClosed);

/** What the student has to mend before the assignment can be handed in; null for nothing. */
export async function findObstacle(state: AppState, activityId: string): Promise<string | null> {
  const answer = getAssignmentAnswer(state, activityId);
  if (!answer || !isAnswered(answer)) return 'Responda a atividade antes de entregar';
  const { photoUploads } = state;
  const answers = { [answerIds.exerciseId]: [answer] };
  const uris = getPhotosToLookFor({ exercises: [wholeAssignment], answers, photoUploads });
  const isHere = await Promise.all(uris.map(fileExists));
  if (isHere.includes(false)) return 'Uma foto da sua resposta não está mais no aparelho. Remova-a ou escolha outra.';
  const isRefused = uris.some((uri) => photoUploads[uri]?.failed);
  return isRefused ? 'Uma foto da sua resposta não pôde ser enviada. Remova-a ou escolha outra.' : null;
}
