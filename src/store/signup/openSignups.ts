import { omit } from 'es-toolkit';
import type { TermsAcceptance } from '@/model/records/people';
import type { AppAction } from '../actionTable';
import type { AppState } from '../appReducer';

/** A used code that lacks its class, and what its last step needs. */
export interface OpenSignup {
  /** Of the student. */
  fullName: string;
  /** The calendar year for which the code holds. */
  year?: number | null;
  /** Of a new account only. */
  consent?: TermsAcceptance & { isByGuardian: boolean };
}

type OpenSignups = Record<string, OpenSignup>;

/** By membership. It waits on the device until the school has the last step, whoever signs in meanwhile. */
export function openSignups(state: OpenSignups = {}, action: AppAction): OpenSignups {
  switch (action.type) {
    case 'PARTIAL_SIGNUP_SUCCEEDED':
      return { ...state, [action.membershipId]: action.openSignup };
    case 'SIGNUP_SUCCEEDED':
      return action.data.membershipId in state ? omit(state, [action.data.membershipId]) : state;
    default:
      return state;
  }
}

/** That of whoever is signed in. */
export const getOpenSignup = ({ openSignups, user }: AppState): OpenSignup | undefined =>
  openSignups[user.membershipId];
