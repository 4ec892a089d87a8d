import { padDigits } from '@/common/stringUtils';
import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import { getActivityArticleAndPronoun, getActivityTypeDisplayName } from '@/model/activities/kinds';
import type { ActivityType } from '@/model/records/activity';
import { useAppSelector } from '@/store/hooks';
import { UnexpectedErrorIndicator } from '../UnexpectedErrorIndicator';
import { useStudentActivity } from '../useStudentActivity';

interface PhotoNotSentProps {
  activityId: string;
  activityType: ActivityType;
  photoURI: string;
}

/** One photo keeps all answers back: its student learns where it is, and what helps. */
export function PhotoNotSent({ activityId, activityType, photoURI }: PhotoNotSentProps) {
  const { activity } = useStudentActivity(activityId, { isInOwnOrder: true }).known;
  const answers = useAppSelector((state) => getMyActivityAnswers(state, { activityId }));
  const hasPhoto = (id: string) => answers[id]?.some(({ photoURIs }) => photoURIs.includes(photoURI));
  const number = (activity?.exerciseIds.findIndex(hasPhoto) ?? -1) + 1;
  const photo = number > 0 ? `Uma foto da questão ${padDigits(number, 2)}` : 'Uma foto da sua resposta';
  const place = `${getActivityArticleAndPronoun(activityType).article} ${getActivityTypeDisplayName(activityType)}`;
  return (
    <UnexpectedErrorIndicator
      advice={`${photo} não pôde ser enviada. Tente novamente, ou volte para ${place} e remova a foto ou escolha outra.`}
    />
  );
}
