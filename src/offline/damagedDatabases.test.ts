import { writeFileSync } from 'node:fs';
import * as files from '@/platform/files/files';
import { device } from '@/platform/pretend/pretend';
import { createTestStore } from '@/store/fixtures';
import { createPublisher, makeStudent, startApp } from './testing';

const publisher = createPublisher();

function start(collections = [publisher.collection()]) {
  const app = startApp();
  const store = createTestStore();
  store.dispatch({ type: 'LOGIN_SUCCESS', data: makeStudent('ana') });
  if (collections.length > 0) store.dispatch({ type: 'COLLECTIONS_RECEIVED', collections });
  const open = async () => {
    await store.dispatch(app.loadChapterForCollection('c1', 'k1'));
    return store.getState().chaptersByCollection.k1?.c1?.ready;
  };
  return { ...app, open };
}

const file = (name: string) => `${files.folders.documents}/SQLite/${name}`;
const reports = () => device.told.filter(({ call }) => call === 'exception');

beforeEach(async () => {
  await device.restart();
  device.network('wifi');
  device.school(publisher.fetch);
  publisher.publish('c1');
  const app = start();
  await app.open();
  await (await app.httpCache.open('collections')).put('http://school.test/a', new Response('a'));
  await device.restart();
  device.network('none');
  device.told.length = 0;
});

it.each([
  ['damaged', () => 'no database at all, but a text that is long enough to be taken for one'.repeat(99), 1],
  ['emptied', () => '', 0],
])('databases that were %s are made anew, and what they named is found in its folder', async (_, text, count) => {
  for (const name of ['chapters', 'httpCache']) writeFileSync(file(name), text());
  const app = start();
  expect(await app.open()).toBe(true);
  const cache = await app.httpCache.open('collections');
  expect(await (await cache.match('http://school.test/a'))?.text()).toBe('a');
  await cache.put('http://school.test/a', new Response('b'));
  expect(await (await cache.match('http://school.test/a'))?.text()).toBe('b');
  expect(reports()).toHaveLength(2 * count);

  await device.restart();
  device.told.length = 0;
  expect(await start().open()).toBe(true);
  expect(reports()).toEqual([]);
});

it('a chapter on the device opens while its collection is unknown', async () => {
  expect(await start([]).open()).toBe(true);
});

it('a full device costs the first opening of a new database, not the run', async () => {
  await files.remove(file('chapters'));
  const app = start();
  let isFull = true;
  device.cut((step) => (isFull && step.includes('database') ? 'refuse' : undefined));
  expect(await app.open()).toBe(true);
  isFull = false;
  await app.open();
  expect(app.contentDatabase.db.find(app.chapters, { id: 'c1' }).count()).toBe(1);
});
