import { padDigits } from '@/common/stringUtils';
import type { AppState } from '@/store/appReducer';
import { getMyActivityAnswers } from './activityAnswers';
import { getActivityInterval } from './listedActivity';
import { getStudentActivityWithPossiblyShuffledExercisesResourceSelector } from './studentActivities';

/** The numbers of the questions that these photos answer, as the student sees them: "02, 05". */
export function getQuestionsOfPhotos(state: AppState, activityId: string, photoURIs: readonly string[]): string {
  const interval = getActivityInterval(state, activityId);
  const activity =
    interval && getStudentActivityWithPossiblyShuffledExercisesResourceSelector(interval, activityId)(state).data;
  const answers = getMyActivityAnswers(state, { activityId });
  const isOfPhotos = (exerciseId: string) =>
    answers[exerciseId]?.some((answer) => answer.photoURIs.some((uri) => photoURIs.includes(uri)));
  return (activity?.exerciseIds ?? [])
    .flatMap((id, index) => (isOfPhotos(id) ? [padDigits(index + 1, 2)] : []))
    .join(', ');
}
