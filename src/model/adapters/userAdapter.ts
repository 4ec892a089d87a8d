import { User, type UserRecord } from '@/model/models/User';
import type { OrganizationFlags, ProfileChanges, ProfileFieldErrors, Role, UserWithTags } from '@/model/records/people';
import type { TagData, TagKind } from '@/model/records/tags';
import { familyContactAdapter } from './familyContactAdapter';
import {
  asSent,
  expected,
  fields,
  flag,
  instant,
  label,
  listOf,
  optional,
  orNull,
  stamp,
  text,
  texts,
} from './readers';
import { tagAdapter, tagKindAdapter } from './tagAdapter';

/** Reads what the identity service answers to a sign-in, a sign-up or a change of profile. */
export const userAdapter = {
  userTagsAndTagKindsFromRemote(response: unknown, base?: UserRecord): UserWithTags {
    const [tags, tagKinds] = userTagsAdapter(response);
    return { user: userAdapter.fromRemote(response, base), tags, tagKinds };
  },

  /** `base` gives what the reply never holds, such as the memberships and the chosen role. */
  fromRemote(response: unknown, base?: UserRecord): User {
    const read = fields(response);
    const flags = read('_embedded.organization.configuration_flags', asSent<OrganizationFlags>);
    const tokenType = read('token_type', optional(text));
    const accessToken = read('access_token', optional(text));
    return User.load({
      ...base,
      // Only a new session brings a token: after a change of profile, the old one is still valid.
      token: tokenType && accessToken ? `${tokenType} ${accessToken}` : base?.token,
      organizationId: read('_embedded.membership.organization_id', expected(text)),
      organizationCategory: fields(flags)('orvana_category', optional(text)) ?? undefined,
      organizationFlags: flags,
      organizationKey: read('_embedded.organization.key', label),
      organizationName: read('_embedded.organization.name', label),
      membershipId: read('membership_id', text),
      userId: read('user_id', expected(text)),
      userKey: read('_embedded.user.user_urlsafe', label),
      name: read('_embedded.user.full_name', label),
      username: read('_embedded.user.username', label),
      email: read('_embedded.user.email', optional(text)),
      profilePictureURI: read('_embedded.user.profile_picture_uri', optional(text)),
      roles: read('_embedded.membership.roles', listOf(text)).filter(isKnownRole),
      tagIds: read('_embedded.membership.tag_ids', texts),
      signedupAt: read('_embedded.membership.signedup_at', orNull(stamp(instant))),
      mainStudentGroupEditedAt: read('_embedded.membership.main_student_group_edited_at', orNull(stamp(instant))),
      studentGroupIds: read('_embedded.membership.student_group_ids', texts),
      familyContacts:
        read('_embedded.membership.family_contacts', optional(listOf(familyContactAdapter.fromRemote))) ?? undefined,
      accessibleProductIds: read('accessible_product_ids', texts),
      mustUpdatePassword: read('_embedded.user.must_update_password', flag),
    });
  },

  errorsFromRemote(body: unknown): ProfileFieldErrors {
    const read = fields(body);
    return {
      email: read('email', complaint),
      name: read('full_name', complaint),
      password: read('password', complaint),
      schoolClassTagId: read('school_class_tag_id', complaint),
    };
  },

  toRemote: ({ email, name, password, schoolClassTagId, studentGroupId }: ProfileChanges) => ({
    email,
    full_name: name,
    password,
    school_class_tag_id: schoolClassTagId,
    student_group_id: studentGroupId,
  }),
};

/** What the service says is wrong with a field: one text, or a list of them. */
const complaint = (value: unknown) => texts(typeof value === 'string' ? [value] : value).join(' ') || undefined;

function isKnownRole(role: string): role is Role {
  return Object.hasOwn(User.ROLES_BY_ID, role);
}

const readKind = (json: unknown) => fields(json)('tag_kind', tagKindAdapter.fromRemote);

const readTags = listOf((json) => ({
  tag: tagAdapter.fromRemote(json),
  kind: fields(json)('_embedded', optional(readKind)),
}));

/** The membership's tags, and the kind of each tag that has one. Replies to profile changes may lack both. */
export function userTagsAdapter(response: unknown): [TagData[], TagKind[]] {
  const readEmbedded = optional((embedded) => fields(embedded)('tags', optional(readTags)));
  const tags = fields(response)('_embedded.membership._embedded', readEmbedded) ?? [];
  return [tags.map(({ tag }) => tag), tags.flatMap(({ kind }) => kind ?? [])];
}
