import { ProgressCircle } from '@/kit/feedback/ProgressCircle';
import { BaseSpinner } from '@/kit/feedback/Spinner';
import { getActivityArticleAndPronoun, getActivityTypeDisplayName } from '@/model/activities/kinds';
import type { ActivityType } from '@/model/records/activity';
import { Outcome } from './Outcome';

interface SendingActivityIndicatorProps {
  activityType?: ActivityType;
  color: string;
  /** From 0 to 1, while photos are sent. */
  progress?: number;
}

export function SendingActivityIndicator({ activityType, color, progress }: SendingActivityIndicatorProps) {
  const { article, possessivePronoun } = getActivityArticleAndPronoun(activityType);
  const isKnown = progress !== undefined && !Number.isNaN(progress);
  return (
    <Outcome
      picture={
        isKnown ? (
          <ProgressCircle
            color={color}
            containerStyle={{ backgroundColor: 'transparent', flex: 0 }}
            progress={progress}
            text={`${Math.round(100 * progress)}%`}
          />
        ) : (
          <BaseSpinner color={color} radius={53} />
        )
      }
      subTitle="Leva só uns segundinhos..."
      title={`Enviando ${article} ${possessivePronoun} ${getActivityTypeDisplayName(activityType)}...`}
    />
  );
}
