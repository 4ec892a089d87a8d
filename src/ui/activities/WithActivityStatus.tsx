import { type ReactNode, useEffect, useSyncExternalStore } from 'react';
import { syncExam } from '@/actions/exams';
import { getFirstTick, getTick } from '@/common/getTick';
import { log } from '@/common/reports/log';
import {
  type ActivityStatusSnapshot,
  getActivityStatusSnapshot,
  readActivityClock,
} from '@/model/activities/statusClock';
import type { Activity } from '@/model/records/activity';
import * as appState from '@/platform/appState';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { everySecond } from './everySecond';
import { useActivityProgress } from './useActivityProgress';

interface WithActivityStatusProps {
  activity: Activity;
  /** How often the service is asked for the timings of an exam. Never when left out. */
  timeSyncIntervalInMinutes?: number;
  children(status: ActivityStatusSnapshot): ReactNode;
}

/** Tells where the activity stands, and draws again only when that changes. */
export function WithActivityStatus({ activity, timeSyncIntervalInMinutes, children }: WithActivityStatusProps) {
  const fetchTick = useAppSelector((state) => state.activitiesFetchTimestampById[activity.id]);
  const progress = useActivityProgress(activity);
  const readClock = () => readActivityClock(activity, fetchTick ?? getFirstTick(), getTick());
  useSyncExternalStore(everySecond, () => Object.values(readClock()).join());
  useTimeSync(activity.id, timeSyncIntervalInMinutes);
  return children(getActivityStatusSnapshot(activity, readClock(), progress));
}

function useTimeSync(activityId: string, minutes = 0) {
  const dispatch = useAppDispatch();
  useEffect(() => {
    if (!minutes) return;
    // A sync that falls due while the app is hidden follows as the app comes back.
    return appState.repeat(minutes * 60_000, () => {
      log(`Resyncing activity ${activityId} timings`);
      dispatch(syncExam(activityId));
    });
  }, [activityId, minutes, dispatch]);
}
