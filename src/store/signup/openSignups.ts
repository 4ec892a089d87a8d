import { compact, omit } from 'es-toolkit';
import { currentYear } from '@/common/dateUtils';
import type { User } from '@/model/models/User';
import type { TermsAcceptance } from '@/model/records/people';
import type { AppAction } from '../actionTable';
import type { AppState } from '../appReducer';

/**
 * What the last step of a sign-up needs. In this step, after the invitation code was used, the person chooses a class.
 */
export interface OpenSignup {
  /** As typed for a new account. */
  fullName?: string;
  /** The calendar year for which the code holds. */
  year?: number | null;
  /** Of a new account only. */
  consent?: TermsAcceptance & { isByGuardian: boolean };
  /**
   * The last step is done. The record stays only where the code is for a later year: it tells that its owner has no
   * class to choose before that year.
   */
  isFinished?: true;
}

type OpenSignups = Record<string, OpenSignup>;

/**
 * Keyed by membership id, or by the account's name while nobody knows whether the school has made the account. Each
 * sign-up waits on the device until the school has the last step, whoever signs in meanwhile.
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

/**
 * A sign-up without a reply may have asked for somebody else's user name. So the full name must be the same, too, but for
 * spaces around it: the school may drop those.
 */
export function findOpenSignup(openSignups: OpenSignups, user: User): OpenSignup | undefined {
  const isTheirs = ({ fullName }: OpenSignup = {}) => fullName?.trim() === user.name.trim();
  const name = getNames(user).find(
    (one) => Object.hasOwn(openSignups, one) && (one === user.membershipId || isTheirs(openSignups[one])),
  );
  const found = name === undefined ? undefined : openSignups[name];
  return found?.isFinished ? undefined : found;
}

/** Whoever signs up in December has no class to choose until January, whatever classes this year has. */
export function isSignedUpForLater({ openSignups, user }: AppState): boolean {
  const { isFinished, year } = openSignups[user.membershipId] ?? {};
  return !!isFinished && !!year && year > currentYear();
}

/** The open sign-up of whoever is signed in. */
export const getOpenSignup = ({ openSignups, user }: AppState) => findOpenSignup(openSignups, user);
