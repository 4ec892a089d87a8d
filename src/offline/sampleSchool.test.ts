import { flushPromises } from '@/common/promiseUtils';
import { Chapter } from '@/model/models/Chapter';
import { User } from '@/model/models/User';
import * as files from '@/platform/files/files';
import { device } from '@/platform/pretend/pretend';
import { createTestStore } from '@/store/fixtures';
import { openSchool } from '../../school/testing';
import { startApp } from './testing';

const school = openSchool();
let user: User;

beforeAll(async () => {
  const { token } = await school.as('lia');
  user = new User({
    membershipId: token.membership_id,
    token: `Bearer ${token.access_token}`,
    roles: ['student'],
  });
});
beforeEach(() => {
  device.school(school.fetch);
  device.network('wifi');
});

/** Starts the app and opens a chapter of the sample school. */
async function open(title: string) {
  await device.restart();
  const app = startApp();
  const store = createTestStore();
  store.dispatch({ type: 'LOGIN_SUCCESS', data: user });
  await store.dispatch(app.loadCollections());
  const described = Object.values(store.getState().collections.objects)
    .flatMap(({ chapterDescriptions }) => chapterDescriptions)
    .find((one) => one.title.startsWith(title));
  if (!described) throw new Error(`The school has no chapter "${title}"`);
  const { collectionId, id } = described;
  await store.dispatch(app.loadChapterForCollection(id, collectionId, 's1'));
  const solutionsOf = () => store.getState().chapterExerciseSolutions[`s1-${id}`];
  while (solutionsOf()?.status === 'pending') await flushPromises();
  const { chaptersByCollection } = store.getState();
  return { id, load: chaptersByCollection[collectionId]?.[id], solutions: solutionsOf()?.data };
}

it('a chapter of the sample school opens without a network, with its text, pictures and solutions', async () => {
  const online = await open('Misturas por toda parte');
  device.network('none');
  // The system may clear the cache folder at any time.
  await files.remove(files.folders.cache);
  const offline = await open('Misturas por toda parte');
  expect(offline.load?.object).toBeInstanceOf(Chapter);
  expect(offline.load?.object).toEqual(online.load?.object);
  expect(offline.solutions).toEqual(online.solutions);

  const text = JSON.stringify([offline.load?.object, offline.solutions]);
  expect(text).not.toContain('bundle://');
  expect(text).toContain('No chá coado');
  // All who use the device read the same copy: the solutions must not lie in it.
  expect(JSON.stringify(offline.load?.object)).not.toContain('No chá coado');
  const pictures = [...text.matchAll(/"(file:[^"]+\.png)"/g)].map(([, address = '']) => files.pathOf(address));
  expect(pictures.length).toBeGreaterThan(0);
  for (const picture of pictures) expect((await files.look(picture))?.size).toBeGreaterThan(100);
});

it('its authors publish a chapter again, and one of its chapters never comes whole', async () => {
  const { id, load } = await open('O caminho da água');
  school.control.publishAgain(id);
  const next = await open('O caminho da água');
  expect([load, next.load].map((one) => one?.object?.title)).toEqual([
    'O caminho da água',
    'O caminho da água (nova edição)',
  ]);
  expect((await open('Páginas perdidas')).load).toMatchObject({ ready: false, failed: true });
});
