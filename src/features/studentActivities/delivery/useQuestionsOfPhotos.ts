import { padDigits } from '@/common/stringUtils';
import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import { useAppSelector } from '@/store/hooks';
import { useStudentActivity } from '../useStudentActivity';

/** The numbers of the questions that these photos answer, as the student sees them: "02". */
export function useQuestionsOfPhotos(activityId: string, photoURIs: readonly string[]): string[] {
  const { activity } = useStudentActivity(activityId, { isInOwnOrder: true }).known;
  const answers = useAppSelector((state) => getMyActivityAnswers(state, { activityId }));
  return (activity?.exerciseIds ?? []).flatMap((id, index) =>
    answers[id]?.some((answer) => answer.photoURIs.some((uri) => photoURIs.includes(uri)))
      ? [padDigits(index + 1, 2)]
      : [],
  );
}
