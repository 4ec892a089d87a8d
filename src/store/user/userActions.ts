import type { User } from '@/model/models/User';
import type { FamilyContactData, Membership, ProfileFieldErrors, Role } from '@/model/records/people';
import type { Failed, Nothing } from '../payloads';

export interface UserActions {
  USER_ACTIVE_ROLE_SWITCH: { role: Role };
  USER_INFO_UPDATED: { data: User };
  USER_FAMILY_CONTACTS_UPDATED: { familyContacts: FamilyContactData[] };
  USER_PROFILE_PICTURE_UPDATED: { profilePictureURI: string };
  FETCH_MEMBERSHIPS_REQUIRED: Nothing;
  FETCH_MEMBERSHIPS_SUCCESS: { memberships: Membership[] };
  FETCH_MEMBERSHIPS_ERROR: Failed;

  // The actions `…_REQUESTED` don't carry what was typed: it may hold a password.
  PROFILE_EDIT_STATUS_CLEANUP_REQUESTED: Nothing;
  USER_PROFILE_EDIT_REQUESTED: Nothing;
  USER_PROFILE_EDIT_SUCCESS: { data: User };
  USER_PROFILE_EDIT_ERROR: Failed & { errorsByField: ProfileFieldErrors };
  USER_PASSWORD_RESET_REQUESTED: Nothing;
  USER_PASSWORD_RESET_SUCCESS: { data: User };

  MARK_ONBOARDING_AS_VIEWED: { onboardingId: string };
  /** One of the scales of `fontScales`. */
  CHANGE_FONT_SCALE: { newScale: number };
}
