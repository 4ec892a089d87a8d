import { vantelIdApiUrl } from '@/common/addresses';
import { membershipAdapter } from '@/model/adapters/membershipAdapter';
import { listOf } from '@/model/adapters/readers';
import { userAdapter } from '@/model/adapters/userAdapter';
import type { User } from '@/model/models/User';
import type { UserWithTags } from '@/model/records/people';
import type { SignupState } from '@/store/signup/signupSlice';
import { ask } from './ask';
import { fetchUserInfo, requestToken } from './switchMembership';

const readMemberships = listOf(membershipAdapter.fromRemote);

/** The membership that the invitation has made, whatever became of the reply. `owner` is signed in to the account. */
export async function findActivated(
  owner: Pick<User, 'token'>,
  invite: SignupState,
): Promise<UserWithTags | undefined> {
  const all = readMemberships(await ask(owner, `${vantelIdApiUrl}/public/memberships/all-mine?embed=organization`));
  const inSchool = all.filter(({ organizationId }) => [organizationId, undefined].includes(invite.organizationId));
  const sessions = await Promise.all(
    inSchool.map(async (membership) => {
      const token = membership.token || (await requestToken(membership, owner));
      return userAdapter.userTagsAndTagKindsFromRemote(await fetchUserInfo(token), { token });
    }),
  );
  return sessions.findLast(
    ({ user }) =>
      user.roles.includes('student') === invite.isSignUpV2 &&
      (!invite.schoolYearId || user.tagIds.includes(invite.schoolYearId)),
  );
}
