import { ChipButton } from '@/kit/buttons/ChipButton';
import { getActivityArticleAndPronoun, getActivityTypeDisplayName } from '@/model/activities/kinds';
import { getWayBackLabel, type RefusedActivityProps } from './DeadlineExpired';
import { Outcome } from './Outcome';

/** For an activity that was handed in before, perhaps on another device. */
export function ActivityAlreadyDelivered({ activityType, color, onBackButtonPress }: RefusedActivityProps) {
  const name = getActivityTypeDisplayName(activityType);
  const { article, demonstrativePronounTermination: termination } = getActivityArticleAndPronoun(activityType);
  return (
    <Outcome
      emoji="💻"
      subTitle={`Você já entregou ess${termination} ${name}, não é possível entregá-l${article} novamente.`}
      title={`Ops... ess${termination} ${name} já foi entregue!`}
    >
      <ChipButton color={color} label={getWayBackLabel(activityType)} onPress={onBackButtonPress} uppercase />
    </Outcome>
  );
}
