import { compact, omit } from 'es-toolkit';
import { currentYear } from '@/common/dateUtils';
import type { User } from '@/model/models/User';
import type { TermsAcceptance } from '@/model/records/people';
import type { AppAction } from '../actionTable';
import type { AppState } from '../appReducer';

/** A used code that lacks its class, and what its last step needs. */
export interface OpenSignup {
  /** As typed for a new account. */
  fullName?: string;
  /** The calendar year for which the code holds. */
  year?: number | null;
  /** Of a new account only. */
  consent?: TermsAcceptance & { isByGuardian: boolean };
  /** The school has the last step. Kept for a code of a later year, which has its classes then. */
  isFinished?: true;
}

type OpenSignups = Record<string, OpenSignup>;

/**
 * By membership, or by the name of an account that the school has been asked for and that it may have made without an
 * answer. It waits on the device until the school has the last step, whoever signs in meanwhile.
 */
export function openSignups(state: OpenSignups = {}, action: AppAction): OpenSignups {
  switch (action.type) {
    case 'NEW_ACCOUNT_REQUESTED':
      return { ...state, [action.account]: action.openSignup };
    case 'NEW_ACCOUNT_ANSWERED':
      return without(state, [action.account]);
    case 'PARTIAL_SIGNUP_SUCCEEDED':
      return { ...state, [action.membershipId]: action.openSignup };
    case 'SIGNUP_SUCCEEDED': {
      const { data, laterYear: year } = action;
      const others = without(state, getNames(data));
      return year ? { ...others, [data.membershipId]: { year, isFinished: true } } : others;
    }
    default:
      return state;
  }
}

const without = (state: OpenSignups, names: string[]) =>
  names.some((name) => Object.hasOwn(state, name)) ? omit(state, names) : state;

const getNames = ({ membershipId, username, email }: User) => compact([membershipId, username, email]);

/** An attempt without an answer may have asked for a name that somebody else has: they are called otherwise. */
export function findOpenSignup(openSignups: OpenSignups, user: User): OpenSignup | undefined {
  const name = getNames(user).find(
    (one) => Object.hasOwn(openSignups, one) && (one === user.membershipId || openSignups[one]?.fullName === user.name),
  );
  const found = name === undefined ? undefined : openSignups[name];
  return found?.isFinished ? undefined : found;
}

/** Whoever signs up in December has no class to choose until January, whatever classes this year has. */
export function isSignedUpForLater({ openSignups, user }: AppState): boolean {
  const { isFinished, year } = openSignups[user.membershipId] ?? {};
  return !!isFinished && !!year && year > currentYear();
}

/** That of whoever is signed in. */
export const getOpenSignup = ({ openSignups, user }: AppState) => findOpenSignup(openSignups, user);
