import { useEffect } from 'react';
import { retryInitialSetup } from '@/actions/initialData';
import { logout } from '@/actions/login';
import { captureMessage } from '@/common/reports/captureException';
import { describeResource } from '@/data/resources/describeResource';
import type { Resource } from '@/data/resources/Resource';
import { getSetupVariables } from '@/data/selectors/setup';
import { getRoleSyllabusIntervalsResource } from '@/data/selectors/syllabusIntervals';
import { getTagsResource } from '@/data/selectors/tags';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';
import { InitialLoadScreen } from './InitialLoadScreen';

const describe = (resource: Resource) => ({
  ...describeResource(resource),
  lastUpdated: resource.lastUpdated,
  lastFetchError: resource.lastFetchError && String(resource.lastFetchError),
});

interface SettingUpProps {
  hasFailed: boolean;
  /** Fetches again what the home waits for. */
  requestRetry?: () => void;
}

/** Stands in for the home until all that it needs is there. */
export function SettingUp({ hasFailed, requestRetry }: SettingUpProps) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const { settingUpProgress } = useAppSelector(getSetupVariables);
  useEffect(() => {
    if (!hasFailed) return;
    const state = getState();
    captureMessage('Initial Load Failed', {
      level: 'info',
      tags: { location: 'AppHomeContainer' },
      extra: {
        syllabusIntervalsResource: describe(getRoleSyllabusIntervalsResource(state)),
        tagsResource: describe(getTagsResource(state)),
      },
    });
  }, [hasFailed, getState]);

  const retry = () => {
    dispatch(retryInitialSetup());
    requestRetry?.();
  };
  return (
    <InitialLoadScreen
      loadFailed={hasFailed}
      loadProgress={settingUpProgress}
      onRetryRequested={retry}
      onLogoutRequested={() => dispatch(logout())}
    />
  );
}
