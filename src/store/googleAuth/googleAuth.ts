import type { AppAction } from '../actionTable';
import { completeState } from '../completeState';
import type { Nothing } from '../payloads';

export interface GoogleAuthActions {
  GOOGLE_AUTH_REQUESTED: Nothing;
  GOOGLE_AUTH_SUCCESS: { refreshToken: string };
  GOOGLE_AUTH_FAIL: Nothing;
  GOOGLE_AUTH_FAIL_RESET_NOTIFICATION: Nothing;
}

interface GoogleAuth {
  /** "PENDING" also while nobody asked for an authorisation. */
  status: 'PENDING' | 'SUCCESS' | 'FAIL';
  refreshToken: string | null;
  /** A failure that the user was not told of yet. */
  showNotification: boolean;
}

const untouched: GoogleAuth = { status: 'PENDING', refreshToken: null, showNotification: false };

export function googleAuth(state: Partial<GoogleAuth> | undefined, action: AppAction): GoogleAuth {
  const current = completeState(state, untouched);
  switch (action.type) {
    case 'GOOGLE_AUTH_REQUESTED':
      return { ...current, status: 'PENDING', refreshToken: null };
    case 'GOOGLE_AUTH_SUCCESS':
      return { status: 'SUCCESS', refreshToken: action.refreshToken, showNotification: false };
    case 'GOOGLE_AUTH_FAIL':
      return { status: 'FAIL', refreshToken: null, showNotification: true };
    case 'GOOGLE_AUTH_FAIL_RESET_NOTIFICATION':
      return { ...current, showNotification: false };
    default:
      return current;
  }
}
