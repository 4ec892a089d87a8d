import { useEffect, useEffectEvent } from 'react';
import type { Route } from '@/kit/navigation';
import { EXAM_EVENTS } from '@/model/activities/activityEvents';
import { getAnswerSubmissionStatus } from '@/store/answers/submissionStatuses';
import type { AppState } from '@/store/appReducer';
import { useAppSelector, useGetState } from '@/store/hooks';
import type { LogActivityEvent } from '../useActivityLog';

type Interruption = 'removed' | 'elsewhere' | 'mismatch' | 'handed in' | null;

function getInterruption(state: AppState, activityId: string): Interruption {
  const { activityNotFound, alreadyDelivered, conflict, mismatchedAnswers } = getAnswerSubmissionStatus(state, {
    activityId,
    isFinalSubmission: false,
  });
  const exam = state.examSyncStatus[activityId];
  if (activityNotFound || exam === 'removed') return 'removed';
  if (conflict || exam === 'device-conflict') return 'elsewhere';
  if (alreadyDelivered) return 'handed in';
  return mismatchedAnswers ? 'mismatch' : null;
}

const pages: Record<NonNullable<Interruption>, (id: string) => Route> = {
  removed: (activityId) => ({ screen: 'ActivityNotFound', props: { activityId } }),
  elsewhere: (examId) => ({ screen: 'ExamOpenInAnotherDevice', props: { examId } }),
  mismatch: (activityId) => ({ screen: 'ActivityHasMismatchedAnswers', props: { activityId } }),
  // A hand-in that seemed to fail has arrived late. This page asks what the school holds, and tells the outcome.
  'handed in': (activityId) => ({ screen: 'TryingToDeliverActivity', props: { activityId } }),
};

/** Leads away from an activity that cannot go on here. */
export function useInterruption(
  activityId: string,
  isWatching: boolean,
  leaveTo: (route: Route) => void,
  log: LogActivityEvent,
) {
  const getState = useGetState();
  const interruption = useAppSelector((state) => (isWatching ? getInterruption(state, activityId) : null));
  const leave = useEffectEvent(() => {
    // Reads the status again: `interruption` may come from an earlier visit, whose status has just been reset.
    const now = getInterruption(getState(), activityId);
    if (!now) return;
    if (now === 'removed') log({ Mixpanel: EXAM_EVENTS.RemovedDetected });
    leaveTo(pages[now](activityId));
  });
  useEffect(() => {
    if (interruption) leave();
  }, [interruption]);
}
