import { vantelAdminOrgIds } from '@/model/organizations';
import type { FamilyContactData, Membership, OrganizationFlags, Role } from '@/model/records/people';

const ROLES_BY_ID = {
  student: { id: 'student', name: 'Aluno' },
  teacher: { id: 'teacher', name: 'Professor' },
  coordinator: { id: 'coordinator', name: 'Coordenador' },
} satisfies Record<Role, { id: Role; name: string }>;

/** What a user is made of. The signed-out user is made of nothing. */
export type UserRecord = Omit<Partial<User>, 'mainStudentGroupEditedAt'> & {
  mainStudentGroupEditedAt?: Date | string | null;
};

/**
 * The signed-in member. The signed-out user has no `token`, and none of the other fields without a default
 * either: they are typed for the signed-in one.
 */
export class User {
  static readonly ROLES_BY_ID = ROLES_BY_ID;

  /** The value of the Authorization header: "Bearer", a space and the access token. */
  token?: string;
  organizationId: string;
  organizationKey: string;
  organizationName: string;
  organizationCategory?: string;
  organizationFlags: OrganizationFlags;
  membershipId: string;
  userId: string;
  userKey: string;
  name: string;
  username: string;
  email?: string | null;
  profilePictureURI?: string | null;
  roles: Role[];
  tagIds: string[];
  /** Comes back from storage as a text. */
  signedupAt?: Date | string | null;
  mainStudentGroupEditedAt?: Date | null;
  studentGroupIds: string[];
  memberships: Membership[];
  /** The role that the user chose; it may be one that they no longer hold. Ask `getActiveRole`. */
  activeRole?: Role | null;
  familyContacts: FamilyContactData[];
  accessibleProductIds: string[];
  mustUpdatePassword: boolean;

  static load(record: UserRecord) {
    return new User(record);
  }

  /** For role names in choosers: "Professor(a)". */
  static genderNeutralize(noun: string) {
    return `${noun}(a)`;
  }

  constructor(record: UserRecord = {}) {
    const member = record as UserRecord & User;
    this.token = member.token;
    this.organizationId = member.organizationId;
    this.organizationKey = member.organizationKey;
    this.organizationName = member.organizationName;
    this.organizationCategory = member.organizationCategory;
    this.organizationFlags = member.organizationFlags || {};
    this.membershipId = member.membershipId;
    this.userId = member.userId;
    this.userKey = member.userKey;
    this.name = member.name;
    this.username = member.username;
    this.email = member.email;
    this.profilePictureURI = member.profilePictureURI;
    this.roles = member.roles || [];
    this.tagIds = member.tagIds || [];
    this.signedupAt = member.signedupAt;
    this.mainStudentGroupEditedAt = toDate(record.mainStudentGroupEditedAt);
    this.studentGroupIds = member.studentGroupIds || [];
    this.memberships = member.memberships || [];
    this.activeRole = member.activeRole;
    this.familyContacts = member.familyContacts || [];
    this.accessibleProductIds = member.accessibleProductIds || [];
    this.mustUpdatePassword = Boolean(member.mustUpdatePassword);
  }

  getActiveRole(): Role | undefined {
    return this.activeRole && this.roles.includes(this.activeRole) ? this.activeRole : this.roles[0];
  }

  /**
   * What the services are told: they refuse a role that is no longer held. Undefined for who has chosen none, and holds
   * only one: of several, the services can't know which one the screens show.
   */
  getChosenRole(): Role | undefined {
    return this.activeRole || this.roles.length > 1 ? this.getActiveRole() : undefined;
  }

  getActiveRoleName() {
    const role = this.getActiveRole();
    return role ? ROLES_BY_ID[role].name : '';
  }

  isStudent() {
    return this.getActiveRole() === 'student';
  }

  isTeacher() {
    return this.getActiveRole() === 'teacher';
  }

  isCoordinator() {
    return this.getActiveRole() === 'coordinator';
  }

  isTeacherOrCoordinator() {
    return this.isTeacher() || this.isCoordinator();
  }

  isStudentWithoutSchoolClass() {
    return this.isStudent() && this.tagIds.length === 0;
  }

  /** Decides what is shown, never what is allowed. */
  isAdmin() {
    return vantelAdminOrgIds.has(this.organizationId);
  }

  getBearerTokenValue() {
    const value = this.token?.match(/Bearer (.+)$/s)?.[1];
    if (!value) throw new Error('unrecognized token');
    return value;
  }
}

function toDate(value: Date | string | null | undefined) {
  return typeof value === 'string' ? new Date(value) : value;
}
