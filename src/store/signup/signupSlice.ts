import { isMembershipSignUpV2 } from '@/model/students/isMembershipSignUpV2';
import type { AppAction } from '../actionTable';
import type { InviteInfo } from './signupActions';

/** What the person types, and what the services say of it. */
export interface SignupState
  extends Partial<
    Pick<InviteInfo, 'organizationId' | 'schoolUnit' | 'schoolUnitId' | 'schoolYear' | 'schoolYearId' | 'year'>
  > {
  accessibleProductIds: string[];
  /** The name on the invitation; empty if it has none. */
  invitedName: string;
  /**
   * First the name on the invitation. What is typed takes its place, or, except for students, the name that the school
   * knows for the e-mail address.
   */
  fullName: string;
  email: string;
  username: string;
  /** In memory for the flow alone: never saved, emptied once the account is made. */
  password: string;
  guardianFullName: string;
  guardianEmail: string;
  inviteToken: string;
  greaterThan12: boolean;
  emailStatus: { fetching: boolean; found: boolean; notFound: boolean };
  /** The last attempt to sign up, or to sign in with the invitation's code. */
  hasFailed: boolean;
  /** The invitation is for a student. */
  isSignUpV2: boolean;
  organizationName: string;
  tokenStatus?: 'available' | 'expired' | 'extraneous' | 'not-available' | 'invalid' | 'failed';
  error?: unknown;
}

const idle = { fetching: false, found: false, notFound: false };

export const baseState: SignupState = {
  accessibleProductIds: [],
  invitedName: '',
  fullName: '',
  email: '',
  username: '',
  password: '',
  guardianFullName: '',
  guardianEmail: '',
  inviteToken: '',
  greaterThan12: false,
  emailStatus: idle,
  hasFailed: false,
  isSignUpV2: false,
  organizationName: '',
};

export function signup(state = baseState, action: AppAction): SignupState {
  switch (action.type) {
    case 'RESET_SIGNUP':
      // Must be a new object: by it, an action that waits for an older reply sees that the reply comes too late.
      return { ...baseState };
    case 'INVITE_TOKEN_AVAILABLE': {
      const { roles, contactEmail: _, ...invitation } = action.data;
      // An invitation without a name carries its own code in the name's place.
      const fullName = invitation.fullName === invitation.inviteToken ? '' : invitation.fullName;
      return {
        ...baseState,
        ...invitation,
        fullName,
        invitedName: fullName,
        isSignUpV2: isMembershipSignUpV2(roles),
        tokenStatus: 'available',
      };
    }
    case 'INVITE_TOKEN_EXPIRED':
      return { ...baseState, tokenStatus: 'expired' };
    case 'INVITE_TOKEN_EXTRANEOUS':
      return { ...baseState, tokenStatus: 'extraneous' };
    case 'INVITE_TOKEN_NOT_AVAILABLE':
      return { ...baseState, tokenStatus: 'not-available' };
    case 'INVITE_TOKEN_INVALID':
      return { ...baseState, tokenStatus: 'invalid' };
    case 'INVITE_TOKEN_VALIDATION_FAILED':
      return { ...baseState, tokenStatus: 'failed', error: action.error };

    case 'CHECK_EMAIL_REQUESTED':
      return { ...state, emailStatus: { ...idle, fetching: true } };
    case 'EMAIL_FOUND': {
      // A student's sign-up must not take over the name and e-mail of the account that was found.
      const found = state.isSignUpV2 ? {} : { email: action.data.email, fullName: action.data.fullName };
      return { ...state, ...found, emailStatus: { ...idle, found: true }, hasFailed: false };
    }
    case 'EMAIL_NOT_FOUND':
      return { ...state, email: action.data.email, emailStatus: { ...idle, notFound: true }, hasFailed: false };
    case 'EMAIL_VALIDATION_FAILED':
      return { ...state, emailStatus: idle };

    case 'SIGNUP_REQUESTED':
      return { ...state, hasFailed: false };
    case 'LOGIN_SUCCESS':
      return state.password ? { ...state, password: '' } : state;
    case 'SIGNUP_FAILED':
    case 'FIRST_SIGNIN_FAILED':
      return { ...state, hasFailed: true, error: action.error };

    case 'UPDATE_NAME':
      return { ...state, fullName: action.name };
    case 'UPDATE_EMAIL':
      return { ...state, email: action.email };
    case 'UPDATE_GUARDIAN_NAME':
      return { ...state, guardianFullName: action.guardianName };
    case 'UPDATE_GUARDIAN_EMAIL':
      return { ...state, guardianEmail: action.guardianEmail };
    case 'UPDATE_USERNAME':
      return { ...state, username: action.username };
    case 'UPDATE_PASSWORD':
      return { ...state, password: action.password };
    case 'UPDATE_GREATER_THAN_12':
      return { ...state, greaterThan12: action.greaterThan12 };
    default:
      return state;
  }
}
