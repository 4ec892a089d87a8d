import type { Member } from '@/model/records/people';
import { frozen } from '../frozen';

/** For tests: nobody may change the record. */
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
