import { pickBy } from 'es-toolkit';
import { sendUnsent } from '@/actions/writes/sendUnsent';
import { mayBeDone, nameActivation, sendOnce } from '@/actions/writes/unanswered';
import { authenticationApiUrl } from '@/common/addresses';
import { track } from '@/common/reports/track';
import { path } from '@/data/network/address';
import { readRefusal } from '@/data/network/readRefusal';
import { termsAcceptanceAdapter } from '@/model/adapters/signupByGuardianData';
import { userAdapter } from '@/model/adapters/userAdapter';
import type { User } from '@/model/models/User';
import { hasProductAccessToProvixOnly } from '@/model/productAccess';
import type { TermsAcceptance, UserWithTags } from '@/model/records/people';
import type { AppAction } from '@/store/actionTable';
import type { Deferred } from '@/store/deferredActions';
import { setStoredUserTagsAndTagKinds } from '@/store/persistence/storedUser';
import { ask } from './ask';
import { findActivated } from './findActivated';
import { loadUserInitialData } from './initialData';
import { keepSession } from './keepSession';
import { checkExistentEmailAndPassword, redirectToProvix } from './login';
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

interface CodeRequest {
  code: string;
  step: 'signup-using-previous-membership' | 'signup?embed=tags' | 'signin?embed=tags';
  body: object;
  asker?: Pick<User, 'token'>;
  /** With these the person signs in from then on. */
  account?: string;
  password?: string;
}

/** A lost reply leaves the code used. The next attempt is refused then, and whoever proves the account goes on. */
const openCode =
  ({ code, step, body, asker = {}, account, password }: CodeRequest): Deferred<Promise<UserWithTags>> =>
  async (dispatch, getState) => {
    const attempt = nameActivation(code, account);
    const address = authenticationApiUrl + path`/rpc/memberships/by-token/${code}/` + step;
    try {
      const reply = await sendOnce(attempt, () => ask(asker, address, { method: 'POST', body }));
      return userAdapter.userTagsAndTagKindsFromRemote(reply);
    } catch (error) {
      // A new account can only be one's own. An old one may have another membership in that school.
      const isMadeHere = !!password && step !== 'signin?embed=tags';
      if (readRefusal(error).status !== 409 || !(isMadeHere || mayBeDone(attempt))) throw error;
      const proven = account && password ? await dispatch(checkExistentEmailAndPassword(account, password)) : undefined;
      const session = await findActivated(proven?.user ?? asker, getState().signup);
      if (!session) throw error;
      return session;
    }
  };

/** Turns a code into a membership, of a new account or of an existing one. `finishSignup` opens its session. */
export const signupWithTokenEmailAndPassword =
  ({ token, accountToken, ...account }: Activation): Deferred<Promise<void>> =>
  async (dispatch, getState) => {
    dispatch({ type: 'SIGNUP_REQUESTED' });
    try {
      await dispatch(sendUnsent());
      const { authentication, user } = getState();
      const { email, password, username, name, guardianEmail, guardianFullName } = account;
      const body = {
        email,
        password,
        username,
        name,
        guardian_email: guardianEmail,
        guardian_full_name: guardianFullName,
      };
      const session = await dispatch(
        openCode({
          code: token,
          step: 'signup-using-previous-membership',
          body: pickBy(body, Boolean),
          asker: { token: accountToken ?? (authentication.loggedIn ? user.token : undefined) },
          account: username || email,
          password,
        }),
      );
      dispatch(openPartially(session));
    } catch (error) {
      dispatch({ type: 'SIGNUP_FAILED', error });
      throw error;
    }
  };

const openPartially =
  ({ user, tags, tagKinds }: UserWithTags): Deferred<void> =>
  (dispatch, getState) => {
    // Whoever is signed in stays so, should the app close before the last step.
    if (!getState().authentication.loggedIn) setStoredUserTagsAndTagKinds(user, tags, tagKinds, true);
    dispatch({ type: 'PARTIAL_SIGNUP_SUCCEEDED', data: user });
    if (!hasProductAccessToProvixOnly(user.accessibleProductIds)) {
      setupUser(user, tags, tagKinds);
      track('Signup - Signup Success');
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
  async (dispatch) => {
    await dispatch(keepSession(session));
    await dispatch(doSignupStateCleanup());
  };

/** Starts anew as the person who has just signed up. */
export const doSignupStateCleanup = (): Deferred<Promise<void>> => (dispatch) => {
  dispatch({ type: 'APP_STATE_CLEANUP_REQUESTED_BY_SIGNUP' });
  return dispatch(loadUserInitialData());
};

/** Makes an account from a code. */
export const signupWithMembershipToken =
  (code: string, email: string, password: string, fullName: string): Deferred<Promise<void>> =>
  async (dispatch) => {
    dispatch({ type: 'SIGNUP_REQUESTED' });
    try {
      const body = { email, password, full_name: fullName };
      const request = { code, step: 'signup?embed=tags', body, account: email, password } as const;
      await dispatch(openWithCode(request, 'SIGNUP_SUCCEEDED'));
    } catch (error) {
      dispatch({ type: 'SIGNUP_FAILED', error });
    }
  };

/** Adds the membership of a code to an existing account. */
export const signinWithMembershipToken =
  (code: string, email: string, password: string): Deferred<Promise<void>> =>
  async (dispatch) => {
    dispatch({ type: 'FIRST_SIGNIN_REQUESTED' });
    try {
      const body = { user: { email, password } };
      const request = { code, step: 'signin?embed=tags', body, account: email, password } as const;
      await dispatch(openWithCode(request, 'FIRST_SIGNIN_SUCCEEDED'));
    } catch (error) {
      dispatch({ type: 'FIRST_SIGNIN_FAILED', error });
    }
  };

const openWithCode =
  (request: CodeRequest, type: 'SIGNUP_SUCCEEDED' | 'FIRST_SIGNIN_SUCCEEDED'): Deferred<Promise<void>> =>
  async (dispatch) => {
    const session = await dispatch(openCode(request));
    await dispatch(keepSession(session));
    await dispatch((dispatchInSession) => {
      track({ Mixpanel: 'Signup - Signup Success', Intercom: 'Signed up' });
      dispatchInSession({ type, data: session.user });
      return dispatchInSession(doSignupStateCleanup());
    });
  };
