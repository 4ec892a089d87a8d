import { Image } from 'react-native';
import picture from '@/img/icOffline.png';
import { getActivityArticleAndPronoun, getActivityTypeDisplayName } from '@/model/activities/kinds';
import type { ActivityType } from '@/model/records/activity';
import { Outcome } from './Outcome';

export function ConnectionProblemIndicator({ activityType }: { activityType?: ActivityType }) {
  const { article, possessivePronoun } = getActivityArticleAndPronoun(activityType);
  const name = getActivityTypeDisplayName(activityType);
  return (
    <Outcome
      picture={<Image accessibilityLabel="" source={picture} />}
      subTitle={`Verifique se você está online para entregar ${article} ${possessivePronoun} ${name}.`}
      title="Identificamos problemas com a sua internet."
    />
  );
}
