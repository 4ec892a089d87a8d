import { useContext, useEffect } from 'react';
import { requireRecord } from '@/common/invariant';
import { isActivityMarkedAsDone, isMarkAsDoneUpdateInProgress } from '@/data/selectors/studyGuide';
import { type Place, PlaceContext } from '@/kit/contexts/PlaceContext';
import type { ScreenNavigator } from '@/kit/navigation';
import { useLatest } from '@/kit/useLatest';
import { useAppSelector } from '@/store/hooks';

/** What the card of a step hands to its screen. These values stay as they were when the step opened. */
export interface StepProps {
  activityId: string;
  /** The name of the chapter. */
  activityTitle: string;
  chapterId: string;
  syllabusId: string;
  /** Gets where the step's screen lies among the open ones: a step that another screen has covered isn't celebrated. */
  onMarkAsDone(step: Place): void;
  finishTrackingEvent(): void;
  navigator: ScreenNavigator;
}

/** Lets the student mark an open step as done. When its screen closes, the time that was spent there is tracked. */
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
