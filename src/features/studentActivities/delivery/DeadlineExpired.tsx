import { DEPRECATED_ChipButton } from '@/kit/buttons/DEPRECATED_ChipButton';
import { getActivityArticleAndPronoun, getActivityTypeDisplayName } from '@/model/activities/kinds';
import type { ActivityType } from '@/model/records/activity';
import { Outcome } from './Outcome';

export interface RefusedActivityProps {
  activityType?: ActivityType;
  color: string;
  onBackButtonPress(): void;
}

export const getWayBackLabel = (type?: ActivityType) =>
  `Voltar para ${getActivityArticleAndPronoun(type).article}s ${getActivityTypeDisplayName(type)}s.`;

/** For an activity to which the school takes no more answers. */
export function DeadlineExpired({ activityType, color, onBackButtonPress }: RefusedActivityProps) {
  const name = getActivityTypeDisplayName(activityType);
  const { article, possessivePronoun, demonstrativePronounTermination } = getActivityArticleAndPronoun(activityType);
  const next = `d${article}s ${possessivePronoun}s próxim${article}s ${name}s`;
  return (
    <Outcome
      emoji="🖖"
      subTitle={`Fique atento ao prazo de encerramento ${next}`}
      title={`Ops... ess${demonstrativePronounTermination} ${name} já expirou.`}
    >
      <DEPRECATED_ChipButton
        label={getWayBackLabel(activityType)}
        onPress={onBackButtonPress}
        primaryColor={color}
        type="primary"
      />
    </Outcome>
  );
}
