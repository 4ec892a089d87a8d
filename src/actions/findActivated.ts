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

/** The person whose memberships are fetched. */
type Owner = Pick<User, 'token'>;

const fetchMemberships = async (owner: Owner) =>
  readMemberships(await ask(owner, `${vantelIdApiUrl}/public/memberships/all-mine?embed=organization`));

export const fetchMembershipIds = async (owner: Owner) =>
  (await fetchMemberships(owner)).map(({ membershipId }) => membershipId);

/** Finds the membership that an invitation has made, if the reply was lost. `before` has the older memberships' ids. */
export async function findActivated(
  owner: Owner,
  invite: SignupState,
  before: readonly string[],
): Promise<UserWithTags | undefined> {
  const added = (await fetchMemberships(owner)).filter(({ membershipId }) => !before.includes(membershipId));
  const inSchool = added.filter(({ organizationId }) => [organizationId, undefined].includes(invite.organizationId));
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
