import type { User } from '@/model/models/User';
import type { TagData, TagKind } from './tags';

export type Role = 'student' | 'teacher' | 'coordinator';

/** What the identity service says about an organisation. The app uses only its category. */
export type OrganizationFlags = Record<string, unknown>;

/** One of the memberships of the signed-in account. */
export interface Membership {
  membershipId: string;
  /** "Bearer " and the access token; empty until the membership was opened once. */
  token: string;
  organizationId: string;
  organizationKey?: string;
  organizationName: string;
  organizationCategory?: string;
  organizationFlags: OrganizationFlags;
  accessibleProductIds: string[];
}

export interface FamilyContactData {
  fullName: string;
  email: string;
}

/** A member of the organisation as teachers and coordinators see it. */
export interface Member {
  membershipId: string;
  isDeleted: boolean;
  name: string;
  profilePictureURI?: string | null;
  /** As the service sends them: roles that the app does not know included. */
  roles: string[];
  tagIds: string[];
  studentGroupIds: string[];
  userEmail?: string | null;
  username?: string | null;
  isActivated: boolean;
  /** A personal sign-up code: never stored on the device, logged or reported. */
  token?: string | null;
  familyContacts?: FamilyContactData[] | null;
}

export interface MemberUpdate {
  fullName: string;
  roles: string[];
  familyContacts?: FamilyContactData[];
}

export interface Invite {
  id: string;
  contactEmail?: string | null;
  deleted: boolean;
  fullName: string;
  membershipId?: string | null;
  organizationId: string;
  roles: string[];
  schoolUnitId?: string | null;
  schoolYearId?: string | null;
  /** The code that the invited person types. */
  token: string;
  year?: number | null;
}

/** The fields that a profile edit sends; what is absent stays as it is. */
export interface ProfileChanges {
  email?: string;
  name?: string;
  password?: string;
  schoolClassTagId?: string;
  studentGroupId?: string;
}

/** The service's complaint about each refused field of a profile edit. */
export interface ProfileFieldErrors {
  email?: string;
  name?: string;
  password?: string;
  schoolClassTagId?: string;
}

export interface TermsAcceptance {
  accepterEmail: string;
  termsName: string;
  termsVersion: string;
}

export interface SignupByGuardianData {
  acceptedTermsOfService: TermsAcceptance;
  guardianEmail: string;
  guardianFullName: string;
  password: string;
  studentFullName: string;
  username: string;
}

/** When each login QR code of a class was made. The keys mean nothing to the app. */
export type LoginQrCodeData = Record<string, { createdAt: Date }>;

/** What every sign-in, sign-up and profile reply brings. */
export interface UserWithTags {
  user: User;
  tags: TagData[];
  /** The kind of each tag that has one, in the order of the tags: kinds may repeat. */
  tagKinds: TagKind[];
}
