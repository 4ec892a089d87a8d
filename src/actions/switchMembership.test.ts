import { device } from '@/platform/pretend/pretend';
import { resetNotification } from '@/store/notifications/notification';
import { getStoredUser, patchStoredUser } from '@/store/persistence/storedUser';
import { fetchLoggedUserMemberships } from './loggedUserMemberships';
import { loginWithEmailAndPass } from './login';
import { switchMembership } from './switchMembership';
import { failsWithin, openApp } from './testing/openApp';

async function openWithTwoMemberships() {
  const app = await openApp();
  await app.dispatch(loginWithEmailAndPass('alice', 'beira-rio'));
  await app.settle();
  const { memberships, membershipId } = app.state().user;
  const other = memberships.find((one) => one.membershipId !== membershipId);
  if (!other) throw new Error('alice has one membership');
  return { ...app, other, before: membershipId };
}

test.each([
  ['with its own token', 0],
  ['with a token asked for now', 1],
])('goes on as another membership %s', async (_, requests) => {
  const { dispatch, state, settle, school, other } = await openWithTwoMemberships();
  const memberships = state().user.memberships.map((one) => (requests ? { ...one, token: '' } : one));
  await patchStoredUser({ memberships });
  await dispatch(switchMembership(other.membershipId));
  await settle();
  expect(school.control.received(`/access-tokens/${other.organizationId}`)).toHaveLength(requests);
  expect(state()).toMatchObject({
    authentication: { loggedIn: true },
    features: { fetched: true },
    user: { membershipId: other.membershipId, organizationName: other.organizationName, token: other.token },
  });
  expect((await getStoredUser())?.membershipId).toBe(other.membershipId);
});

test('one membership that cannot be read costs only itself', async () => {
  const { dispatch, state, school } = await openWithTwoMemberships();
  device.school(async (request) => {
    const sent: { organization: object }[] = await (await school.fetch(request)).json();
    return Response.json([{ ...sent[0], id: 'odd', organization: null }, ...sent]);
  });
  await dispatch(fetchLoggedUserMemberships());
  expect([state().haveMembershipsFailed, state().user.memberships.length]).toEqual([false, 2]);
});

const notice = { message: 'Não foi possível mudar de organização', status: 'error' };

test('stays where it was when the services refuse, and says so', async () => {
  const { dispatch, state, settle, school, other, before } = await openWithTwoMemberships();
  school.control.fault({ path: '/auth/me', kind: 'fail', status: 500 });
  await expect(dispatch(switchMembership(other.membershipId))).rejects.toThrow('500');
  await settle();
  expect(state()).toMatchObject({ features: { fetched: true }, user: { membershipId: before }, notification: notice });
  expect((await getStoredUser())?.membershipId).toBe(before);

  dispatch(resetNotification());
  await dispatch(switchMembership('gone'));
  expect(state().notification).toMatchObject(notice);
});

test('a school that says nothing keeps nobody between two organisations', async () => {
  const { dispatch, state, school, other, before } = await openWithTwoMemberships();
  school.control.fault({ path: '/auth/me', kind: 'never answer' });
  expect(await failsWithin(40_000, () => dispatch(switchMembership(other.membershipId)))).toBe(true);
  expect(state()).toMatchObject({ user: { membershipId: before }, notification: notice });
});

test.each([
  ['keep the new session', 'vantel-sistema'],
  ['end the old one for the test-prep product', 'vantel-provix'],
])('stays where it was when the device cannot %s', async (_, productId) => {
  const { dispatch, state, settle, other, before } = await openWithTwoMemberships();
  const memberships = state().user.memberships.map((one) => ({ ...one, accessibleProductIds: [productId] }));
  await patchStoredUser({ memberships });
  device.cut((step) => (step.includes('user') ? 'refuse' : undefined));
  await expect(dispatch(switchMembership(other.membershipId))).rejects.toThrow();
  device.cut(() => undefined);
  await settle();
  expect(state()).toMatchObject({ features: { fetched: true }, user: { membershipId: before } });
  expect(state().user.organizationName).not.toBe(other.organizationName);
});
