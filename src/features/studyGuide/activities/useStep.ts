import { useContext, useEffect } from 'react';
import { requireRecord } from '@/common/invariant';
import { isActivityMarkedAsDone, isMarkAsDoneUpdateInProgress } from '@/data/selectors/studyGuide';
import { type Place, PlaceContext } from '@/kit/contexts/PlaceContext';
import type { ScreenNavigator } from '@/kit/navigation';
import { useLatest } from '@/kit/useLatest';
import { useAppSelector } from '@/store/hooks';

/** What the card of a step hands to its screen. It stays as it was when the step opened. */
export interface StepProps {
  activityId: string;
  /** The name of the chapter. */
  activityTitle: string;
  chapterId: string;
  syllabusId: string;
  /** Learns where the step lies: the completion is celebrated over it. */
  onMarkAsDone(step: Place): void;
  finishTrackingEvent(): void;
  navigator: ScreenNavigator;
}

/** What changes while a step is open. Its time ends with the screen, however that closes. */
export function useStep({ activityId, onMarkAsDone, finishTrackingEvent }: StepProps) {
  const place = useContext(PlaceContext);
  const isDone = useAppSelector((state) => isActivityMarkedAsDone(state, activityId));
  const finish = useLatest(requireRecord(finishTrackingEvent, 'Expected a step of the plan'));
  useEffect(() => () => finish.current(), [finish]);
  return {
    isMarkAsDoneUpdateInProgress: useAppSelector(isMarkAsDoneUpdateInProgress),
    onMarkAsDone: isDone ? undefined : () => onMarkAsDone(place),
  };
}
