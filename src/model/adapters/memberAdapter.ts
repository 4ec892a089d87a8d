import type { Member, MemberUpdate } from '@/model/records/people';
import { familyContactAdapter } from './familyContactAdapter';
import { fields, flag, label, listOf, optional, text, texts } from './readers';

export const memberAdapter = {
  fromRemote(json: unknown): Member {
    const read = fields(json);
    return {
      membershipId: read('member_id', text),
      isDeleted: read('deleted', flag),
      name: read('full_name', label),
      profilePictureURI: read('profile_picture_uri', optional(text)),
      roles: read('roles', texts),
      tagIds: read('tags', texts),
      studentGroupIds: read('student_group_ids', texts),
      userEmail: read('user_email', optional(text)),
      username: read('username', optional(text)),
      isActivated: read('is_activated', flag),
      token: read('token', optional(text)),
      familyContacts: read('family_contacts', optional(listOf(familyContactAdapter.fromRemote))),
    };
  },

  toRemote: (member: Member) => ({
    member_id: member.membershipId,
    deleted: member.isDeleted,
    full_name: member.name,
    profile_picture_uri: member.profilePictureURI,
    roles: member.roles,
    tags: member.tagIds,
    family_contacts: member.familyContacts?.map(familyContactAdapter.toRemote),
  }),
};

export const memberUpdateAdapter = {
  toRemote: ({ familyContacts, fullName, roles }: MemberUpdate) => ({
    family_contacts: familyContacts?.map(familyContactAdapter.toRemote) ?? familyContacts,
    full_name: fullName,
    roles,
  }),
};
