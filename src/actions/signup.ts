import { pickBy } from 'es-toolkit';
import { authenticationApiUrl } from '@/common/constants';
import { trackEvent } from '@/common/trackEvent';
import { path } from '@/data/network/address';
import { termsAcceptanceAdapter } from '@/model/adapters/signupByGuardianData';
import { userAdapter } from '@/model/adapters/userAdapter';
import { hasProductAccessToProvixOnly } from '@/model/productAccess';
import type { TermsAcceptance, UserWithTags } from '@/model/records/people';
import type { AppAction } from '@/store/actionTable';
import type { Deferred } from '@/store/deferredActions';
import { setStoredUserTagsAndTagKinds } from '@/store/persistence/storedUser';
import { ask } from './ask';
import { loadUserInitialData } from './initialData';
import { keepSession } from './keepSession';
import { redirectToProvix } from './login';
import { sendUnsent } from './sendUnsent';
import { fetchTags } from './tags';
import { setupUser } from './userIdentification';

export const resetSignup = (): Deferred<void> => (dispatch) => {
  dispatch({ type: 'RESET_SIGNUP' });
};

export const updateName =
  (name: string): Deferred<void> =>
  (dispatch) => {
    dispatch({ type: 'UPDATE_NAME', name });
  };

export const updateStudentGroup =
  (studentGroupId: string): Deferred<void> =>
  (dispatch) => {
    dispatch({ type: 'UPDATE_STUDENT_GROUP', studentGroupId });
  };

export interface Activation {
  /** The code of the invitation. */
  token: string;
  email?: string;
  username?: string;
  name?: string;
  password?: string;
  guardianEmail?: string;
  guardianFullName?: string;
  /** The `token` of the user whose password was just checked. Without it, that of whoever is signed in. */
  accountToken?: string;
}

/** Turns a code into a membership, of a new account or of an existing one. `finishSignup` opens its session. */
export const signupWithTokenEmailAndPassword =
  ({ token, accountToken, ...account }: Activation): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    dispatch({ type: 'SIGNUP_REQUESTED' });
    try {
      await dispatch(sendUnsent());
      const { authentication, user } = getState();
      const asker = { token: accountToken ?? (authentication.loggedIn ? user.token : undefined) };
      const address = path`/rpc/memberships/by-token/${token}/signup-using-previous-membership`;
      const { email, password, username, name, guardianEmail, guardianFullName } = account;
      const body = {
        email,
        password,
        username,
        name,
        guardian_email: guardianEmail,
        guardian_full_name: guardianFullName,
      };
      const reply = await ask(asker, authenticationApiUrl + address, { method: 'POST', body: pickBy(body, Boolean) });
      dispatch(openPartially(userAdapter.userTagsAndTagKindsFromRemote(reply)));
    } catch (error) {
      dispatch({ type: 'SIGNUP_FAILED', error });
      throw error;
    }
  };

const openPartially =
  ({ user, tags, tagKinds }: UserWithTags): Deferred<void> =>
  (dispatch) => {
    setStoredUserTagsAndTagKinds(user, tags, tagKinds, true);
    dispatch({ type: 'PARTIAL_SIGNUP_SUCCEEDED', data: user });
    if (!hasProductAccessToProvixOnly(user.accessibleProductIds)) {
      setupUser(user, tags, tagKinds);
      trackEvent({ nameConfig: { Mixpanel: 'Signup - Signup Success' } });
    }
    dispatch(fetchTags());
    dispatch({ type: 'APP_STATE_CLEANUP_REQUESTED_BY_PARTIAL_SIGNUP' });
  };

interface LastStep {
  fullName: string;
  studentGroupId?: string;
  /** Of a new account only. */
  acceptedTermsOfService?: TermsAcceptance;
}

/** The last step of a sign-up. When it resolves the session is open, but for users of the test-prep product alone. */
export const finishSignup =
  ({ fullName, studentGroupId, acceptedTermsOfService }: LastStep): Deferred<Promise<AppAction>> =>
  async (dispatch, getState) => {
    dispatch({ type: 'FINISH_SIGNUP_REQUESTED' });
    try {
      const reply = await ask(getState().user, `${authenticationApiUrl}/rpc/memberships/finish-signup`, {
        method: 'POST',
        body: {
          full_name: fullName,
          accepted_terms_of_service: acceptedTermsOfService && termsAcceptanceAdapter.toRemote(acceptedTermsOfService),
          student_group_id: studentGroupId || undefined,
        },
      });
      const session = userAdapter.userTagsAndTagKindsFromRemote(reply, getState().user);
      // The way to the test-prep product ends in a logout, which must come last.
      if (hasProductAccessToProvixOnly(session.user.accessibleProductIds)) dispatch(redirectToProvix(session.user));
      else await dispatch(open(session));
      return dispatch({ type: 'SIGNUP_SUCCEEDED', data: session.user });
    } catch (error) {
      dispatch({ type: 'SIGNUP_FAILED', error });
      throw error;
    }
  };

const open =
  (session: UserWithTags): Deferred<Promise<void>> =>
  (dispatch) => {
    dispatch(keepSession(session));
    return dispatch(doSignupStateCleanup());
  };

/** Starts anew as the person who has just signed up. */
export const doSignupStateCleanup = (): Deferred<Promise<void>> => (dispatch) => {
  dispatch({ type: 'APP_STATE_CLEANUP_REQUESTED_BY_SIGNUP' });
  return dispatch(loadUserInitialData());
};

/** Makes an account from a code. */
export const signupWithMembershipToken =
  (token: string, email: string, password: string, fullName: string): Deferred<Promise<void>> =>
  async (dispatch) => {
    dispatch({ type: 'SIGNUP_REQUESTED' });
    try {
      const body = { email, password, full_name: fullName };
      await dispatch(openWithCode(path`/rpc/memberships/by-token/${token}/signup`, body, 'SIGNUP_SUCCEEDED'));
    } catch (error) {
      dispatch({ type: 'SIGNUP_FAILED', error });
    }
  };

/** Adds the membership of a code to an existing account. */
export const signinWithMembershipToken =
  (token: string, email: string, password: string): Deferred<Promise<void>> =>
  async (dispatch) => {
    dispatch({ type: 'FIRST_SIGNIN_REQUESTED' });
    try {
      const body = { user: { email, password } };
      await dispatch(openWithCode(path`/rpc/memberships/by-token/${token}/signin`, body, 'FIRST_SIGNIN_SUCCEEDED'));
    } catch (error) {
      dispatch({ type: 'FIRST_SIGNIN_FAILED', error });
    }
  };

const openWithCode =
  (address: string, body: object, type: 'SIGNUP_SUCCEEDED' | 'FIRST_SIGNIN_SUCCEEDED'): Deferred<Promise<void>> =>
  async (dispatch) => {
    const reply = await ask({}, `${authenticationApiUrl}${address}?embed=tags`, { method: 'POST', body });
    const session = userAdapter.userTagsAndTagKindsFromRemote(reply);
    await dispatch((dispatchInSession) => {
      dispatchInSession(keepSession(session));
      trackEvent({ nameConfig: { Mixpanel: 'Signup - Signup Success', Intercom: 'Signed up' } });
      dispatchInSession({ type, data: session.user });
      return dispatchInSession(doSignupStateCleanup());
    });
  };
