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
  /** When the report came, in ms by the device's clock. */
  cameAt?: number;
  /** Whether the latest attempt has brought no report. */
  hasFailed: boolean;
  isRefreshing: boolean;
  refresh(): void;
}

interface Options {
  /** Whether a stored report will do, if it has figures for each question. Else a new one is fetched at once. */
  acceptsHeld?: boolean;
}

/** An activity's report, fetched as its screen opens, as the app comes to the front, and as the connection returns. */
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
    // The activity has just ended. A report that came before that doesn't know who handed in at the last moment.
    if (hasEnded && before.current.hasEnded === false && before.current.report === report) refresh();
    before.current = { report, hasEnded };
  }, [hasEnded, report, refresh]);

  const isRefreshing = underWay > 0;
  return useMemo(
    () => ({ report, cameAt, hasFailed, isRefreshing, refresh }),
    [report, cameAt, hasFailed, isRefreshing, refresh],
  );
}
