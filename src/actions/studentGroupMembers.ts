import { platformUrl } from '@/common/addresses';
import { path } from '@/data/network/address';
import type { User } from '@/model/models/User';
import { tell } from './ask';

// Neither of these actions changes the store.

export const addStudentsToStudentGroup = async (studentGroupId: string, membershipIds: string[], user: User) =>
  tell(user, platformUrl + path`/student_groups/${studentGroupId}/members/add`, {
    method: 'POST',
    body: { membership_ids: membershipIds },
  });

export const removeStudentsFromStudentGroup = async (studentGroupId: string, membershipIds: string[], user: User) =>
  tell(user, platformUrl + path`/student_groups/${studentGroupId}/members/remove`, {
    method: 'POST',
    body: { membership_ids: membershipIds },
  });
