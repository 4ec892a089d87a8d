import { omit } from 'es-toolkit';
import { sendUnsent } from '@/actions/writes/sendUnsent';
import { vantelIdApiUrl } from '@/common/addresses';
import { EventLogger } from '@/common/reports/EventLogger';
import { path } from '@/data/network/address';
import { asSent, fields, text } from '@/model/adapters/readers';
import { userAdapter } from '@/model/adapters/userAdapter';
import { User } from '@/model/models/User';
import { hasProductAccessToProvixOnly } from '@/model/productAccess';
import type { Membership, UserWithTags } from '@/model/records/people';
import type { AppAction } from '@/store/actionTable';
import type { Deferred } from '@/store/deferredActions';
import { triggerNotification } from '@/store/notifications/notification';
import { getStoredUser, setStoredUserTagsAndTagKinds } from '@/store/persistence/storedUser';
import { ask } from './ask';
import { fetchFeatures } from './features';
import { loadUserInitialData } from './initialData';
import { redirectToProvix } from './login';
import { setupUser } from './userIdentification';

/** Fetches the person to whom the token belongs. The record has the form of a reply to a sign-in. */
export async function fetchUserInfo(authorization: string): Promise<object> {
  const address = `${vantelIdApiUrl}/public/auth/me?embed=user,tags,organization`;
  const reply = asSent(await ask({ token: authorization }, address));
  return { ...reply, user_id: fields(reply)('_embedded.membership.user_id', text) };
}

/** Changes to another membership of the same account. */
export const switchMembership =
  (membershipId: string): Deferred<Promise<unknown>> =>
  async (dispatch) => {
    dispatch({ type: 'SWITCH_MEMBERSHIP_REQUIRED' });
    let hasLeft = false;
    try {
      await dispatch(sendUnsent());
      const stored = await getStoredUser();
      const membership = stored?.memberships.find((one) => one.membershipId === membershipId);
      if (!stored || !membership) return dispatch(tellOfFailure());
      const user = await enter(membership, stored);
      if (hasProductAccessToProvixOnly(user.accessibleProductIds)) {
        const done = await dispatch(redirectToProvix(user));
        hasLeft = true;
        return done;
      }
      EventLogger.logEvent('Switched membership', {
        'New organization Name': user.organizationName,
        'New organizationId': user.organizationId,
        MembershipId: user.membershipId,
      });
      const session = userAdapter.userTagsAndTagKindsFromRemote(await fetchUserInfo(user.token ?? ''), user);
      // A role that the person holds only in the organisation that they leave is replaced: the services refuse it.
      session.user.activeRole = session.user.getActiveRole();
      // The new session reads this record when it starts. If it can't be written, the person stays in the old session.
      await dispatch(() => setStoredUserTagsAndTagKinds(session.user, session.tags, session.tagKinds));
      hasLeft = true;
      return await dispatch(openMembership(session));
    } catch (error) {
      if (!hasLeft) dispatch(tellOfFailure());
      throw error;
    } finally {
      // `SWITCH_MEMBERSHIP_REQUIRED` has marked the feature flags as unknown, and without them the home screen stays
      // hidden.
      if (!hasLeft) dispatch(fetchFeatures());
    }
  };

const tellOfFailure = () => triggerNotification('Não foi possível mudar de organização', 'error');

async function enter(membership: Membership, user: User): Promise<User> {
  const token = membership.token || (await requestToken(membership, user));
  return User.load({ ...user, ...omit(membership, ['token']), token });
}

export async function requestToken({ organizationId }: Membership, user: Pick<User, 'token'>): Promise<string> {
  const address = vantelIdApiUrl + path`/public/auth/access-tokens/${organizationId}`;
  return `Bearer ${fields(await ask(user, address, { method: 'POST' }))('access_token', text)}`;
}

const openMembership =
  ({ user, tags, tagKinds }: UserWithTags): Deferred<Promise<AppAction>> =>
  async (dispatch) => {
    setupUser(user, tags, tagKinds);
    dispatch({ type: 'SWITCH_MEMBERSHIP_SUCCESS', data: user });
    await dispatch(loadUserInitialData());
    return dispatch({ type: 'USER_INFO_UPDATED', data: user });
  };
