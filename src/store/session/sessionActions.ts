import type { User } from '@/model/models/User';
import type { Failed, Nothing } from '../payloads';

export interface AppVersion {
  /** The lowest version that may still be used. */
  mandatoryVersion: string;
}

export interface SessionActions {
  /** Sent once while the store is made; no slice handles it. */
  PRIME_STATE: Nothing;
  /** Measures how long the store takes for an action; no slice handles it. */
  REDUX_LATENCY_MEASUREMENT: Nothing;
  CONNECTION_STATUS_CHANGED: { isOnline: boolean };

  LOGIN_REQUESTED: Nothing;
  LOGIN_SUCCESS: { data: User };
  LOGIN_REQUIRED: Partial<Failed>;
  LOGIN_FAILED: Failed;
  LOGIN_NO_ORVANA_ACCESS: Nothing;
  LOGIN_NETWORK_FAILED: Nothing;
  LOGIN_WRONG_CREDENTIALS: Nothing;
  LOGIN_PROVIX: Nothing;
  LOGOUT_REQUEST: { membershipId: string };
  LOGOUT_FAILED: Nothing;
  LOGOUT_SUCCESS: Nothing;
  SWITCH_MEMBERSHIP_REQUIRED: Nothing;
  SWITCH_MEMBERSHIP_SUCCESS: { data: User };

  // Each begins most slices anew: see the root reducer.
  APP_STATE_CLEANUP_REQUESTED_BY_SIGNUP: Nothing;
  APP_STATE_CLEANUP_REQUESTED_BY_PROFILE_EDIT: Nothing;

  PASSWORD_RESET_REQUESTED: Nothing;
  PASSWORD_RESET_SUCCEEDED: Nothing;
  PASSWORD_RESET_FINISHED: Nothing;
  PASSWORD_RESET_NETWORK_FAILED: Nothing;
  PASSWORD_RESET_FAILED: Nothing;
  /** With the account as it was typed. */
  PASSWORD_RESET_ACCOUNT_NOT_FOUND: { data: string };

  REQUESTED_INITIAL_DATA: Nothing;
  SAVE_ACTIVE_SESSION_ID: Nothing;
  APP_VERSION_RECEIVED: { appVersion: AppVersion };
  APP_VERSION_RECEIVE_ERROR: Failed;
  TRIGGER_NO_CONNECTION_MODAL: Nothing;
  DISMISS_NO_CONNECTION_MODAL: Nothing;
}
