import { vantelSusURL } from '@/common/addresses';
import { path } from '@/data/network/address';
import type { Deferred } from '@/store/deferredActions';
import { tell } from './ask';

/** Counts an onboarding as seen at once. If the service does not hear of it, the next fetch brings it back. */
export const markOnboardingAsViewed =
  (onboardingId: string): Deferred<void> =>
  (dispatch, getState) => {
    const address = vantelSusURL + path`/my-data/${onboardingId}`;
    dispatch({ type: 'MARK_ONBOARDING_AS_VIEWED', onboardingId });
    tell(getState().user, address, { method: 'POST', body: true }).catch(() => undefined);
  };
