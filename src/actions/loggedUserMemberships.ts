import { pick } from 'es-toolkit';
import { vantelIdApiUrl } from '@/common/addresses';
import { invariant } from '@/common/invariant';
import { membershipAdapter } from '@/model/adapters/membershipAdapter';
import { asSent, listOf } from '@/model/adapters/readers';
import { isValidOrvanaOrProvixMembership } from '@/model/productAccess';
import { getStoredUser, patchStoredUser } from '@/store/persistence/storedUser';
import { sharedInSession } from '@/store/sharedInSession';
import { ask } from './ask';

const readRecords = listOf(asSent);
const readMemberships = listOf(membershipAdapter.fromRemote);

/** Brings the memberships among which the user can switch, and what changed about the present one. */
export const fetchLoggedUserMemberships = sharedInSession<void>(async (dispatch, getState) => {
  dispatch({ type: 'FETCH_MEMBERSHIPS_REQUIRED' });
  const address = `${vantelIdApiUrl}/public/memberships/all-mine?embed=organization`;
  try {
    // Tried three times: a first sign-in waits for this reply.
    const reply = await ask(getState().user, address, {}, 2);
    const memberships = readMemberships(readRecords(reply).filter(isValidOrvanaOrProvixMembership));
    const user = await getStoredUser();
    if (!user) throw new Error('no user available');
    const current = memberships.find(({ membershipId }) => membershipId === user.membershipId);
    invariant(
      current,
      `Invariant violation: storedUser.membership ${user.membershipId} was not one of its current Tavrin memberships`,
    );
    const changes = pick(current, [
      'organizationKey',
      'organizationCategory',
      'organizationFlags',
      'accessibleProductIds',
    ]);
    // Once another person has signed in, `dispatch` drops this: the stored user is someone else by then.
    dispatch(() => patchStoredUser({ ...changes, memberships }));
    dispatch({ type: 'FETCH_MEMBERSHIPS_SUCCESS', memberships });
  } catch (error) {
    dispatch({ type: 'FETCH_MEMBERSHIPS_ERROR', error });
  }
});
