import { useEffect } from 'react';
import { logError } from '@/common/reports/log';
import { fetchResources } from '@/data/resources/fetchResources';
import { isRefreshing } from '@/data/resources/resourceStatus';
import { isPassing } from '@/data/resources/state/BoxedResourceException';
import { getAvailableSpecialStudentGroupsResource } from '@/data/selectors/studentGroups';
import { useAttempts } from '@/kit/useAttempts';
import type { AppState } from '@/store/appReducer';
import { useAppDispatch, useAppSelector, useGetState, useIsOnline } from '@/store/hooks';

function hasFailedForNow(state: AppState) {
  const { lastFetchError } = getAvailableSpecialStudentGroupsResource(state);
  return lastFetchError !== undefined && isPassing(lastFetchError);
}

/**
 * Fetches the list of joinable classes anew each time the dialog for joining opens, and tries again after a failure.
 * Until the new list has come, the dialog uses an older one.
 */
export function useJoinableGroups() {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const isOnline = useIsOnline();
  const resource = useAppSelector(getAvailableSpecialStudentGroupsResource);
  const isOld = useAppSelector(hasFailedForNow) || !isOnline;
  const [attempt, fail] = useAttempts();

  // biome-ignore lint/correctness/useExhaustiveDependencies: each attempt asks once
  useEffect(() => {
    if (!isOnline) return;
    let isOpen = true;
    const state = getState();
    fetchResources([getAvailableSpecialStudentGroupsResource(state)], dispatch, state.user, { force: true })
      .catch(logError)
      .then(() => isOpen && hasFailedForNow(getState()) && fail());
    return () => {
      isOpen = false;
    };
  }, [attempt, isOnline]);

  const isComing = isRefreshing([resource]);
  return {
    groups: resource.data ?? [],
    /** "held back": a new list can't be fetched for now, and `groups` may lack a class. */
    list: isComing && attempt === 0 ? 'coming' : isComing || isOld ? 'held back' : 'there',
  } as const;
}
