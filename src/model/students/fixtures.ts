import type { Member } from '@/model/records/people';
import { frozen } from '../frozen';

/** A record for tests. It is frozen, so that a test fails if the code changes it. */
export const makeMember = (membershipId: string, fields: Partial<Member> = {}): Member =>
  frozen({
    membershipId,
    isDeleted: false,
    name: membershipId,
    roles: ['student'],
    tagIds: [],
    studentGroupIds: [],
    isActivated: true,
    ...fields,
  });
