import { randomUUID } from 'node:crypto';

import { products, tagKinds } from '../constants';
import { numberId } from '../content/ids';
import { instant } from '../dates';
import { accessToken, Refusal, type School } from '../http';
import type { FormerMember, Membership, State, User } from '../state/state';
import type { Member, Organization, Role, StudentGroup, Tag, TokenRecord } from '../wire/people';

const kindOf = (tag: Tag) => Object.values(tagKinds).find((kind) => kind.id === tag.kind_id) ?? tagKinds.unit;

const find = <T extends { id: string }>(records: readonly T[], id: string): T => {
  const found = records.find((record) => record.id === id);
  if (!found) throw new Error(`no record ${id}`);
  return found;
};

export const readRoles = (roles: string[]): Role[] => {
  const known = (['student', 'teacher', 'coordinator'] as const).filter((role) => roles.includes(role));
  if (known.length !== roles.length) throw new Refusal(400, { error: 'bad_field', field: 'roles' });
  return known;
};

/** An account by user name or e-mail. */
export const findUser = (state: State, account: string): User | undefined => {
  const name = account.trim().toLowerCase();
  return state.users.find((user) => user.username.toLowerCase() === name || user.email?.toLowerCase() === name);
};

/** Who wrote something: a member, or somebody who has left since. */
export const authorOf = ({ memberships, formerMembers }: State, id: string): FormerMember | undefined =>
  [...memberships, ...formerMembers].find((one) => one.id === id);

export const organizationOf = (state: State, membership: Membership): Organization =>
  find(state.organizations, membership.organization_id);

export const tagsOf = (state: State, organizationId: string): Tag[] =>
  state.tags
    .filter((tag) => tag.organization_id === organizationId)
    .map(({ id, name, kind_id }) => ({ id, name, kind_id }));

export const groupsOf = (state: State, membership: Membership): StudentGroup[] =>
  state.studentGroups.filter((group) => membership.student_group_ids.includes(group.id));

type NewUser = { name: string; password: string; email?: string | null; username?: string | null };

export const addUser = (state: State, { name, password, email, username }: NewUser): User => {
  const user: User = {
    id: randomUUID(),
    username: username ?? email ?? '',
    password,
    full_name: name,
    email: email ?? null,
    picture: null,
    must_update_password: false,
  };
  state.users.push(user);
  return user;
};

type NewMembership = Partial<Membership> & Pick<Membership, 'organization_id' | 'roles' | 'tag_ids'>;

export const addMembership = ({ state, now }: School, user: User, facts: NewMembership): Membership => {
  const membership: Membership = {
    id: numberId(randomUUID()),
    user_id: user.id,
    student_group_ids: [],
    family_contacts: [],
    products: [products.school],
    secret: randomUUID(),
    updated_at: instant(now()),
    signedup_at: instant(now()),
    accepted_terms: [],
    main_student_group_edited_at: null,
    ...facts,
  };
  state.memberships.push(membership);
  return membership;
};

export const tokenRecord = (state: State, membership: Membership): TokenRecord => {
  const user = find(state.users, membership.user_id);
  const organizationTags = tagsOf(state, membership.organization_id);
  return {
    token_type: 'Bearer',
    access_token: accessToken(membership),
    user_id: user.id,
    membership_id: membership.id,
    accessible_product_ids: membership.products,
    _embedded: {
      user: {
        user_urlsafe: user.id,
        full_name: user.full_name,
        username: user.username,
        email: user.email,
        profile_picture_uri: user.picture,
        must_update_password: user.must_update_password,
      },
      organization: organizationOf(state, membership),
      membership: {
        organization_id: membership.organization_id,
        user_id: user.id,
        updated_at: membership.updated_at,
        roles: membership.roles,
        tag_ids: membership.tag_ids,
        student_group_ids: membership.student_group_ids,
        signedup_at: membership.signedup_at,
        main_student_group_edited_at: membership.main_student_group_edited_at,
        family_contacts: membership.family_contacts,
        _embedded: {
          tags: organizationTags
            .filter((tag) => membership.tag_ids.includes(tag.id))
            .map((tag) => ({ ...tag, _embedded: { tag_kind: kindOf(tag) } })),
        },
      },
    },
  };
};

export const memberRecord = (state: State, membership: Membership): Member => {
  const user = find(state.users, membership.user_id);
  return {
    member_id: membership.id,
    deleted: false,
    full_name: user.full_name,
    profile_picture_uri: user.picture,
    roles: membership.roles,
    tags: membership.tag_ids,
    student_group_ids: membership.student_group_ids,
    user_email: user.email,
    username: user.username,
    is_activated: membership.signedup_at !== null,
    token: state.invites.find((invite) => invite.membership_id === membership.id)?.token ?? null,
    family_contacts: membership.family_contacts,
  };
};
