import { platformUrl } from '@/common/constants';
import { RequestError } from '@/common/RequestError';
import { captureException } from '@/common/reports/captureException';
import { isTransientNetworkError } from '@/common/utils';
import { query } from '@/data/network/address';
import { asSent, listOf, mapOf } from '@/model/adapters/readers';
import { version } from '@/platform/appInfo';
import type { Feature } from '@/store/features/features';
import { sharedInSession } from '@/store/sharedInSession';
import { ask } from './ask';

const readFeatures = mapOf(listOf(asSent<Feature>));

/** Without a reply the flags of the last run hold. */
export const fetchFeatures = sharedInSession<void>(async (dispatch, getState) => {
  dispatch({ type: 'FEATURES_REQUESTED' });
  try {
    const address = `${platformUrl}/features${query({ app_version: version })}`;
    const reply = await ask(getState().user, address, { timeout: 5000 });
    dispatch({ type: 'FEATURES_RECEIVED', featuresByMembershipId: readFeatures(reply) });
  } catch (error) {
    if (!(error instanceof RequestError) && !isTransientNetworkError(error)) {
      captureException(error, { tags: { location: 'actions/feature' } });
    }
    dispatch({ type: 'FEATURES_REQUEST_ERROR', error });
  }
});
