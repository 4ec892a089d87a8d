import { omit } from 'es-toolkit';
import { device } from '@/platform/pretend/pretend';
import type { Deferred } from '@/store/deferredActions';
import { getStoredUserTagsAndTagKinds } from '@/store/persistence/storedUser';
import { fetchRemote } from './activities/activities';
import { deleteHomework } from './activities/deleteHomework';
import { loginWithEmailAndPass, logout } from './login';
import { addFamilyContact, editUserProfile, joinStudentGroup, resetPassword } from './profile';
import { signupWithMembershipToken, signupWithTokenEmailAndPassword } from './signup';
import { switchMembership } from './switchMembership';
import { openApp, stopClock } from './testing/openApp';

jest.mock('@/common/getTick', () => jest.requireActual('./testing/pretendTick'));
stopClock();

type App = Awaited<ReturnType<typeof openApp>>;

const signIn = (name: string) => loginWithEmailAndPass(name, 'beira-rio');

async function look(app: App) {
  await app.settle();
  const known = device.told.findLast(({ service, call }) => service === 'productAnalytics' && call === 'identify');
  // An unfinished sign-up may stay on the device for its owner, as unsent work does.
  const state = omit(app.state(), ['openSignups']);
  return { state, stored: await getStoredUserTagsAndTagKinds(), known, tags: { ...device.tags } };
}

let caioAlone: Awaited<ReturnType<typeof look>>;

beforeAll(async () => {
  const app = await openApp();
  await app.dispatch(signIn('caio'));
  caioAlone = await look(app);
  expect(caioAlone.state).toMatchObject({
    authentication: { loggedIn: true },
    collections: { fetched: true },
    features: { fetched: true },
  });
});

test.each([
  '/access-tokens/multi',
  '/features',
  '/tag_combinations',
  '/members/search',
  '/memberships/all-mine',
  '/subjects',
  '/platform/collections',
  '/lo_index',
])('a reply to %s that comes after a change of person', async (path) => {
  const app = await openApp();
  app.holdBack(path);
  app.dispatch(signIn('alice'));
  await app.settle();
  if (app.state().authentication.loggedIn) await app.dispatch(logout());
  await app.dispatch(signIn('caio'));
  await app.settle();
  app.release();
  expect(await look(app)).toEqual(caioAlone);
});

test.each<[string, string, (app: App) => Deferred]>([
  ['a profile edit', '/me/profile', () => editUserProfile({ name: 'Alice Medrado' })],
  ['a new password', '/me/password-reset', () => resetPassword('outra-senha')],
  ['a new contact', '/me/family-contacts', () => addFamilyContact({ fullName: 'Ana', email: 'ana@familia.example' })],
  ['a change of class', '/join', ({ state }) => joinStudentGroup(state().user.studentGroupIds[0] ?? '', state().user)],
  ['a switch', '/auth/me', ({ state }) => switchMembership(getOtherMembership(state()))],
  ['a code', '/by-token', () => signupWithTokenEmailAndPassword({ token: 'NOVO8', username: 'alice' })],
  ['a first account', '/by-token', () => signupWithMembershipToken('PROF26', 'ciro@x.example', 'segredo', 'Ciro')],
])('a reply to %s', async (_, path, act) => {
  const app = await openApp();
  await app.dispatch(signIn('alice'));
  await app.settle();
  app.holdBack(path);
  const outcome = app.dispatch(act(app));
  await app.settle();
  await app.dispatch(logout());
  await app.dispatch(signIn('caio'));
  await app.settle();
  app.release();
  await outcome;
  expect(await look(app)).toEqual(caioAlone);
});

test('whoever deletes a draft and hands the tablet on does so in their own name', async () => {
  const app = await openApp();
  await app.dispatch(signIn('caio'));
  await app.settle();
  const { token = '' } = app.state().user;
  const draft = (await app.dispatch(fetchRemote(token))).find(({ isDraft }) => isDraft);
  if (!draft) throw new Error('Caio has no draft');
  app.holdBack('/all-i-have-access');
  const deletion = app.dispatch(deleteHomework(draft));
  await app.settle();
  await app.dispatch(logout());
  await app.dispatch(signIn('rosa'));
  await app.settle();
  app.release();
  await expect(deletion).rejects.toThrow('The session has ended');
  const sent = app.school.control.received(draft.id).map(({ method, headers }) => [method, headers.authorization]);
  expect(sent).toEqual([['DELETE', token]]);
});

const getOtherMembership = ({ user }: ReturnType<App['state']>) =>
  user.memberships.find(({ membershipId }) => membershipId !== user.membershipId)?.membershipId ?? '';
