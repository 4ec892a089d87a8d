import { isEmailValid } from '@/common/accountRules';
import { authenticationApiUrl, platformUrl } from '@/common/addresses';
import { track } from '@/common/reports/track';
import { isTransientNetworkError } from '@/common/utils';
import { path, query } from '@/data/network/address';
import { readRefusal } from '@/data/network/readRefusal';
import type { Deferred } from '@/store/deferredActions';
import type { LoginErrorType } from '@/store/session/sessionSlices';
import { ask, tell } from './ask';

/** Has a link for a new password sent to the owner of a user name or an e-mail address. */
export const sendPasswordResetLink =
  (userAccount: string): Deferred<Promise<Response>> =>
  () => {
    const address = `${authenticationApiUrl}/users/password-reset-tokens/by-user-account`;
    return tell({}, address + query({ user_account: userAccount }), { method: 'POST', statusDecides: true });
  };

/** As `sendPasswordResetLink`. The outcome, empty when the link is on its way, lies in the store too. */
export const requestPasswordReset =
  (userAccount: string): Deferred<Promise<LoginErrorType>> =>
  async (dispatch, getState) => {
    dispatch({ type: 'PASSWORD_RESET_REQUESTED' });
    try {
      await dispatch(sendPasswordResetLink(userAccount));
      dispatch({ type: 'PASSWORD_RESET_SUCCEEDED' });
      logPasswordReset(userAccount);
    } catch (error) {
      const { status = 0, reply } = readRefusal(error);
      if (isTransientNetworkError(error)) {
        dispatch({ type: 'PASSWORD_RESET_NETWORK_FAILED' });
      } else if (status >= 404) {
        dispatch({ type: 'PASSWORD_RESET_ACCOUNT_NOT_FOUND', data: userAccount });
        if (typeof reply.user_account === 'string') logPasswordReset(userAccount, reply.user_account);
      } else {
        dispatch({ type: 'PASSWORD_RESET_FAILED' });
        logPasswordReset(userAccount, 'desconhecido');
      }
    }
    return getState().authentication.passwordReset.errorType;
  };

/** Never tells the text that was typed: it may be a password. */
const logPasswordReset = (userAccount: string, error?: string) =>
  track('Password Reset Requested', { [isEmailValid(userAccount) ? 'email' : 'username']: true, error });

export const finishPasswordReset = (): Deferred<void> => (dispatch) => {
  dispatch({ type: 'PASSWORD_RESET_FINISHED' });
};

/** Resolves with the reply as received: a link by which a member of the organisation can set a new password. */
export const getPasswordResetLink =
  (memberId: string): Deferred<Promise<unknown>> =>
  async (_, getState) =>
    ask(getState().user, platformUrl + path`/members/reset-password-token/${memberId}`, { method: 'POST', body: {} });
