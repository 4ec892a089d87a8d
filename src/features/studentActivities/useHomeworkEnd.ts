import { useEffect, useEffectEvent } from 'react';
import { takeOverUnsavedWork } from '@/common/unsavedWork';
import { hasUnsentAnswers } from '@/data/selectors/activityAnswers';
import { useSending } from '@/kit/useSending';
import { isClosedBySchool } from '@/model/activities/studentDelivery';
import type { Activity } from '@/model/records/activity';
import { useGetState } from '@/store/hooks';
import { useFreshEnd } from './cover/useFreshEnd';

/**
 * Leads the student out of homework that the school ends while they write: to the hand-in, or to the report if all is
 * sent.
 */
export function useHomeworkEnd(activity: Activity, isWriting: boolean, showReport: () => void) {
  const getState = useGetState();
  const [, send] = useSending();
  const { id: activityId } = activity;
  useFreshEnd(activityId, Boolean(activity.isEndGuessed));
  const isOver = isWriting && isClosedBySchool(activity);
  const end = useEffectEvent(() =>
    send(async (navigator) => {
      await takeOverUnsavedWork(activityId);
      if (!hasUnsentAnswers(getState(), activityId)) return showReport();
      navigator.replace({ screen: 'TryingToDeliverActivity', props: { activityId } });
    }),
  );
  useEffect(() => {
    if (isOver) void end();
  }, [isOver]);
}
