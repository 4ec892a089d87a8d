import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { refreshActivityReport } from '@/actions/activities/activityReport';
import { logError } from '@/common/reports/log';
import { findListedActivity } from '@/data/selectors/listedActivity';
import { useReturn } from '@/kit/gates/useReturn';
import type { ActivityReport } from '@/model/records/activity';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';

export interface ReportOfActivity {
  /** Undefined until the first one has come. */
  report?: ActivityReport;
  /** When it came, in ms by the device. */
  cameAt?: number;
  /** The latest attempt brought none. */
  hasFailed: boolean;
  isRefreshing: boolean;
  refresh(): void;
}

interface Options {
  /** One that tells of each question will do: only where there is none it is asked for. */
  acceptsHeld?: boolean;
}

/** The report of an activity, asked for when its screen opens and when line or app come back. */
export function useActivityReport(activityId: string, { acceptsHeld = false }: Options = {}): ReportOfActivity {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const report = useAppSelector((state) => state.activityReports[activityId]);
  const { cameAt, hasFailed = false } = useAppSelector((state) => state.activityReportFetches[activityId]) ?? {};
  const [underWay, setUnderWay] = useState(0);

  const refresh = useCallback(() => {
    setUnderWay((count) => count + 1);
    const end = () => setUnderWay((count) => count - 1);
    dispatch(refreshActivityReport(activityId)).catch(logError).finally(end);
  }, [activityId, dispatch]);
  useEffect(() => {
    const held = getState().activityReports[activityId];
    if (!acceptsHeld || !held?.statistics.statisticsByQuestion) refresh();
  }, [acceptsHeld, activityId, getState, refresh]);
  useReturn((from) => {
    if (from === 'app' || from === 'line') refresh();
  });

  const hasEnded = useAppSelector((state) => findListedActivity(state, activityId)?.hasExceededDeadline);
  const before = useRef({ report, hasEnded });
  useEffect(() => {
    // It does not know yet who handed in at the last moment, unless it has told of the end itself.
    if (hasEnded && before.current.hasEnded === false && before.current.report === report) refresh();
    before.current = { report, hasEnded };
  }, [hasEnded, report, refresh]);

  const isRefreshing = underWay > 0;
  return useMemo(
    () => ({ report, cameAt, hasFailed, isRefreshing, refresh }),
    [report, cameAt, hasFailed, isRefreshing, refresh],
  );
}
