import { useEffect, useRef, useState } from 'react';
import { logError } from '@/common/reports/log';
import { minute } from '@/data/resources/configs/maxAges';
import { type FetchOptions, fetchResources, getFetchableDependencies } from '@/data/resources/fetchResources';
import type { Resource } from '@/data/resources/Resource';
import { isRefreshing } from '@/data/resources/resourceStatus';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';
import { checkAgain, checkFirst, type DataCheck, type GateStatus, getGateStatus, startCheck } from './dataCheck';
import { type FetchedData, getFetchedData, getResolvedResources, type ResourceSpecs } from './resourceSpecs';
import { useReturn } from './useReturn';

type Outcome<Specs> =
  | { status: Exclude<GateStatus, 'success' | 'refreshing'> }
  | { status: 'success' | 'refreshing'; fetchedData: FetchedData<Specs> };

const didFail = ({ lastFetchError, status }: Resource) => lastFetchError !== undefined || status === 'transient_error';

/** Fetches what is missing or stale, and says whether the data can be shown. */
export function useResources<Specs extends ResourceSpecs>(specs: Specs) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const user = useAppSelector((state) => state.user);
  const [check, setCheck] = useState<DataCheck>(() => startCheck(specs));
  const resources = getResolvedResources(specs);
  const before = useRef<Resource[]>(null);

  // A failure is only logged here: the gate reads from the store how a fetch has failed.
  const fetch = (wanted: Resource[], options?: FetchOptions) =>
    fetchResources(wanted, dispatch, user, options).catch(logError);

  useEffect(() => {
    const step = before.current
      ? checkAgain(check, specs, before.current, Boolean(user.token))
      : checkFirst(check, specs);
    before.current = resources;
    if (step.check !== check) setCheck(step.check);
    if (step.visit) void fetch(step.visit, { isVisit: true });
    if (step.fetch) void fetch(step.fetch, { isUnasked: true });
    if (step.refetch) {
      void fetch(step.refetch, { force: true, isUnasked: true }).then(() =>
        setCheck((current) => (current === step.check ? { ...step.check, isSettled: true } : current)),
      );
    }
  });

  const requestRefresh = () => {
    if (!isRefreshing(resources)) void fetch(resources, { force: true });
  };
  const requestRetry = () => {
    if (check.status === 'transient_error') requestRefresh();
    else void fetch(resources.filter(({ status }) => status === 'transient_error'));
  };

  const status = getGateStatus(check, specs);
  const hasFailed = status === 'transient_error' || status === 'permanent_error';
  useReturn((from) => {
    // Offline the fetch would fail, and the user would be told so at each return.
    if (!hasFailed && !getState().connectionStatus.isOnline) return;
    const failed = getFetchableDependencies(resources).filter(didFail);
    const again = hasFailed && failed.length === 0 ? resources : failed;
    if (hasFailed) setCheck(startCheck(specs));
    void fetch(again, { force: true, isUnasked: true, ...(from === 'line' && { restMs: 0 }) });
    // Whoever closes the screen above was here a moment ago: what is younger than a minute is not fetched again.
    void fetch(resources, { isVisit: true, ...(from === 'above' && { restMs: minute }) });
  });
  const outcome: Outcome<Specs> =
    status === 'success' || status === 'refreshing' ? { status, fetchedData: getFetchedData(specs) } : { status };
  return { ...outcome, requestRefresh, requestRetry };
}
