import { uuid } from '@/platform/random';
import type { AppAction } from '../actionTable';
import type { AppVersion } from './sessionActions';

export const loginErrorTypes = {
  /** The account has no access to this app. */
  noOrvanaAccess: 'noOrvanaAccess',
  wrongCredentials: 'wrongCredentials',
  userAccountNotFound: 'userAccountNotFound',
  networkFailed: 'networkFailed',
  generic: 'generic',
} as const;

/** Why a login or a password reset failed; the empty text for no error. */
export type LoginErrorType = '' | keyof typeof loginErrorTypes;

type Outcome = { failed: boolean; errorType: LoginErrorType };

const noError: Outcome = { failed: false, errorType: '' };
const failure = (errorType: LoginErrorType): Outcome => ({ failed: true, errorType });

const initialAuthentication = {
  loggedIn: false,
  /** The membership that is signing out, or null. The app is covered until its session has ended. */
  leavingId: null as string | null,
  loginStatus: noError,
  passwordReset: { succeeded: false, ...noError },
};

function authentication(state = initialAuthentication, action: AppAction): typeof initialAuthentication {
  const loggedOut = (loginStatus: Outcome) => ({ ...state, loggedIn: false, loginStatus });
  const reset = (succeeded: boolean, outcome: Outcome) => ({ ...state, passwordReset: { succeeded, ...outcome } });

  switch (action.type) {
    case 'LOGIN_SUCCESS':
      return state.loggedIn ? state : { ...state, loggedIn: true };
    case 'LOGIN_REQUIRED':
    case 'LOGOUT_SUCCESS':
      return state.loggedIn ? { ...state, loggedIn: false } : state;
    case 'LOGOUT_REQUEST':
      return { ...state, leavingId: action.membershipId };
    case 'LOGOUT_FAILED':
    case 'SWITCH_MEMBERSHIP_SUCCESS':
      return state.leavingId === null ? state : { ...state, leavingId: null };
    case 'LOGIN_REQUESTED':
      return { ...state, loginStatus: noError };
    case 'LOGIN_FAILED':
      return loggedOut(failure('generic'));
    case 'SIGNUP_FAILED':
    case 'FIRST_SIGNIN_FAILED':
      return { ...state, loginStatus: failure('generic') };
    case 'LOGIN_NO_ORVANA_ACCESS':
      return loggedOut({ failed: false, errorType: 'noOrvanaAccess' });
    case 'LOGIN_NETWORK_FAILED':
      return loggedOut(failure('networkFailed'));
    case 'LOGIN_WRONG_CREDENTIALS':
      return loggedOut(failure('wrongCredentials'));
    case 'PASSWORD_RESET_SUCCEEDED':
      return reset(true, noError);
    case 'PASSWORD_RESET_FINISHED':
      return reset(false, noError);
    case 'PASSWORD_RESET_NETWORK_FAILED':
      return reset(false, failure('networkFailed'));
    case 'PASSWORD_RESET_FAILED':
      return reset(false, failure('generic'));
    case 'PASSWORD_RESET_ACCOUNT_NOT_FOUND':
      return reset(false, failure('userAccountNotFound'));
    default:
      return state;
  }
}

/** The device's session id, by which the platform tells apart the devices of one student in an exam. */
const activeSessionId = (state: string | null = null, action: AppAction): string | null =>
  action.type === 'SAVE_ACTIVE_SESSION_ID' ? (state ?? uuid()) : state;

const appSetup = (state = { requestedInitialData: false }, action: AppAction) =>
  action.type === 'REQUESTED_INITIAL_DATA' && !state.requestedInitialData ? { requestedInitialData: true } : state;

export const ALERTS_TYPES = ['noConnectionModal'] as const;

function alerts(state = { noConnectionModal: false }, action: AppAction) {
  if (action.type === 'TRIGGER_NO_CONNECTION_MODAL') return { noConnectionModal: true };
  if (action.type === 'DISMISS_NO_CONNECTION_MODAL') return { noConnectionModal: false };
  return state;
}

const appVersion = (state: AppVersion | null = null, action: AppAction): AppVersion | null =>
  action.type === 'APP_VERSION_RECEIVED' ? { ...state, ...action.appVersion } : state;

function appVersionStatus(state = { fetched: false, fetchError: false }, action: AppAction) {
  if (action.type === 'APP_VERSION_RECEIVED') return { fetched: true, fetchError: false };
  if (action.type === 'APP_VERSION_RECEIVE_ERROR') return { fetched: false, fetchError: true };
  return state;
}

export const sessionSlices = {
  activeSessionId,
  alerts,
  appSetup,
  appVersion,
  appVersionStatus,
  authentication,
};
