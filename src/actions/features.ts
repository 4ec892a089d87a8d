import { platformUrl } from '@/common/addresses';
import { RequestError } from '@/common/RequestError';
import { captureException } from '@/common/reports/captureException';
import { logError } from '@/common/reports/log';
import { isTransientNetworkError } from '@/common/utils';
import { query } from '@/data/network/address';
import { asSent, listOf, mapOf } from '@/model/adapters/readers';
import type { User } from '@/model/models/User';
import { version } from '@/platform/appInfo';
import type { Feature } from '@/store/features/features';
import { sharedInSession } from '@/store/sharedInSession';
import { ask } from './ask';

const readFeatures = mapOf(listOf(asSent<Feature>));

const requestFeatures = async (user: User, timeout?: number) =>
  readFeatures(await ask(user, `${platformUrl}/features${query({ app_version: version })}`, { timeout }));

/** Fetches the feature flags. If no reply comes, those of the last run stay valid. */
export const fetchFeatures = sharedInSession<void>(async (dispatch, getState) => {
  dispatch({ type: 'FEATURES_REQUESTED' });
  try {
    dispatch({ type: 'FEATURES_RECEIVED', featuresByMembershipId: await requestFeatures(getState().user, 5000) });
  } catch (error) {
    if (!(error instanceof RequestError) && !isTransientNetworkError(error)) {
      captureException(error, { tags: { location: 'actions/feature' } });
    }
    dispatch({ type: 'FEATURES_REQUEST_ERROR', error });
  }
});

/**
 * Fetches the feature flags if the first fetch has failed and no earlier run has left any. It doesn't dispatch
 * `FEATURES_REQUESTED`, which would hide the home screen until the reply comes.
 */
export const fetchMissingFeatures = sharedInSession<void>(async (dispatch, getState) => {
  const { authentication, features, user } = getState();
  if (!authentication.loggedIn || !features.fetched || features.featuresByMembershipId[user.membershipId]) return;
  try {
    const featuresByMembershipId = await requestFeatures(user);
    // If the person is changing to another organisation meanwhile, this reply must not count as its flags.
    if (getState().features.fetched) dispatch({ type: 'FEATURES_RECEIVED', featuresByMembershipId });
  } catch (error) {
    // The next call asks again.
    logError(error);
  }
});
