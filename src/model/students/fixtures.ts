import type { Member } from '@/model/records/people';

/** For tests. */
export const makeMember = (membershipId: string, fields: Partial<Member> = {}): Member => ({
  membershipId,
  isDeleted: false,
  name: membershipId,
  roles: ['student'],
  tagIds: [],
  studentGroupIds: [],
  isActivated: true,
  ...fields,
});
