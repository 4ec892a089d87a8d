import type { User } from '@/model/models/User';
import type { Role } from '@/model/records/people';
import type { TagData } from '@/model/records/tags';
import type { Failed, Nothing } from '../payloads';
import type { OpenSignup } from './openSignups';

/** What an invitation code says of the person and the school. */
export interface InviteInfo {
  fullName: string;
  contactEmail?: string | null;
  inviteToken: string;
  organizationId: string;
  organizationName: string;
  roles: Role[];
  schoolYearId?: string | null;
  schoolUnitId?: string | null;
  schoolYear: TagData | null;
  schoolUnit: TagData | null;
  accessibleProductIds: string[];
  /** Calendar year. */
  year?: number | null;
}

export interface SignupActions {
  RESET_SIGNUP: Nothing;
  VERIFY_INVITE_TOKEN_REQUESTED: Nothing;
  INVITE_TOKEN_AVAILABLE: { data: InviteInfo };
  INVITE_TOKEN_EXPIRED: Nothing;
  /** The code gives access to other products only. */
  INVITE_TOKEN_EXTRANEOUS: Nothing;
  INVITE_TOKEN_NOT_AVAILABLE: Nothing;
  INVITE_TOKEN_INVALID: Nothing;
  INVITE_TOKEN_VALIDATION_FAILED: Failed;

  CHECK_EMAIL_REQUESTED: Nothing;
  EMAIL_FOUND: { data: { email: string; fullName: string } };
  EMAIL_NOT_FOUND: { data: { email: string } };
  EMAIL_VALIDATION_FAILED: Failed;

  SIGNUP_REQUESTED: Nothing;
  FINISH_SIGNUP_REQUESTED: Nothing;
  /** `laterYear` is the calendar year of the code, if that is still to come. */
  SIGNUP_SUCCEEDED: { data: User; laterYear?: number };
  /** `account` is the name with which its owner will sign in. */
  NEW_ACCOUNT_REQUESTED: { account: string; openSignup: OpenSignup };
  /** The school has made the account, or refused it. */
  NEW_ACCOUNT_ANSWERED: { account: string };
  /** The code was used, but the last step of the sign-up is still missing. */
  PARTIAL_SIGNUP_SUCCEEDED: { membershipId: string; openSignup: OpenSignup };
  SIGNUP_FAILED: Failed;
  FIRST_SIGNIN_REQUESTED: Nothing;
  FIRST_SIGNIN_SUCCEEDED: { data: User };
  FIRST_SIGNIN_FAILED: Failed;

  UPDATE_NAME: { name: string };
  UPDATE_EMAIL: { email: string };
  UPDATE_GUARDIAN_NAME: { guardianName: string };
  UPDATE_GUARDIAN_EMAIL: { guardianEmail: string };
  UPDATE_USERNAME: { username: string };
  UPDATE_PASSWORD: { password: string };
  UPDATE_GREATER_THAN_12: { greaterThan12: boolean };
}
