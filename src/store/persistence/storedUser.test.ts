import { User } from '@/model/models/User';
import { device } from '@/platform/pretend/pretend';
import * as credentialStore from '@/platform/storage/credentialStore';
import * as keyValueStore from '@/platform/storage/keyValueStore';
import { makeUser } from '../fixtures';
import {
  getStoredUser,
  getStoredUserTagsAndTagKinds,
  patchStoredUser,
  removeStoredUser,
  setStoredUser,
  setStoredUserTagsAndTagKinds,
} from './storedUser';

const tags = [{ id: '7A', name: '7° A', kindId: 'class' }];
const tagKinds = [{ id: 'class', name: 'Turma' }];
const ana = makeUser({ signedupAt: '2024-01-02T10:00:00.000Z', mainStudentGroupEditedAt: new Date(2024, 1, 1) });

beforeEach(async () => {
  await device.restart();
  await removeStoredUser();
});

test('comes back with its tags and its role', async () => {
  await setStoredUserTagsAndTagKinds(ana, tags, tagKinds);
  expect(await getStoredUserTagsAndTagKinds()).toEqual({ user: ana, tags, tagKinds });
  expect(await getStoredUser()).toBeInstanceOf(User);

  await patchStoredUser({ activeRole: 'teacher' });
  await setStoredUser(makeUser({ name: 'Ana Souza' }));
  expect(await getStoredUserTagsAndTagKinds()).toMatchObject({ user: { name: 'Ana Souza' }, tags, tagKinds });
});

test('is read and changed in the order of the calls', async () => {
  setStoredUserTagsAndTagKinds(ana, tags, tagKinds);
  patchStoredUser({ name: 'Bia' });
  patchStoredUser({ email: 'bia@escola.br' });
  expect(await getStoredUser()).toMatchObject({ name: 'Bia', email: 'bia@escola.br', membershipId: 'ana' });
});

test('a late change does not bring back who has signed out', async () => {
  await setStoredUserTagsAndTagKinds(ana, tags, tagKinds);
  const removed = removeStoredUser();
  await removed;
  const text = 'Assertion error: can only call %s if a user has already been stored';
  await expect(setStoredUser(ana)).rejects.toThrow(text.replace('%s', 'setStoredUser'));
  await expect(patchStoredUser({ name: 'Ana' })).rejects.toThrow(text.replace('%s', 'patchStoredUser'));
  expect(await getStoredUserTagsAndTagKinds()).toBeNull();
});

test('an empty entry is none, nor is a sign-up that an earlier version left; a damaged one is a fault', async () => {
  await credentialStore.write('user', '');
  expect(await getStoredUser()).toBeNull();
  await credentialStore.write('user', JSON.stringify({ ...ana, isSignupUnfinished: true }));
  expect(await getStoredUser()).toBeNull();
  await credentialStore.write('user', '{"name":');
  await expect(getStoredUser()).rejects.toThrow();
});

test('moves from the plain store, and leaves there only once the protected copy stands', async () => {
  const entry = JSON.stringify({ ...ana, tags, tagKinds });
  await keyValueStore.write('user', entry);
  device.cut((step) => (step.includes('credentials') ? 'refuse' : undefined));
  expect(await getStoredUser()).toEqual(ana);
  expect(await keyValueStore.keys()).toEqual(['user']);

  device.cut(() => undefined);
  expect(await getStoredUser()).toEqual(ana);
  expect(await keyValueStore.keys()).toEqual([]);
  expect(await credentialStore.read('user')).toBe(entry);
});
