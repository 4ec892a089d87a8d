import type { ChapterRecord } from '@/model/models/Chapter';
import type { ChapterDescription } from '@/model/records/chapter';
import type { AppState } from '@/store/appReducer';
import type { ChapterLoad } from '@/store/chapters/chapterLoads';
import { fetchOf, makeUser, play } from '@/store/fixtures';
import {
  getChapterFromVersionOrCollection,
  getChapterResourceSelector,
  getChapterWrapperFromCollection,
} from './chapters';
import { getOfficialCollectionsWithPublishedChapterIds } from './collectionResources';
import { getChapterDescriptionFromCollection } from './collections';

const initial: AppState = {
  ...play([{ type: 'LOGIN_SUCCESS', data: makeUser() }]),
  connectionStatus: { isOnline: true },
};
const art = { id: 'art', name: 'Artes', color: '#123' };
const makeChapter = (id: string, fields: Partial<ChapterRecord> = {}): ChapterRecord => ({
  id,
  versionId: `${id}1`,
  collectionId: 'k',
  title: id,
  classifications: { subjects: ['gone', 'art'] },
  ...fields,
});
const stateWith = (chapters: Record<string, ChapterLoad>, fields: Partial<AppState> = {}): AppState => ({
  ...initial,
  subjects: { art },
  chaptersByCollection: { other: {}, k: chapters },
  ...fields,
});
const object = makeChapter('c');
const notListed = new Error('ChapterDescription is not present in collection');

test.each<[string, ChapterLoad | undefined, string]>([
  ['that nobody asked for', undefined, 'initial'],
  ['on its way', { ready: false, failed: false }, 'pending'],
  ['that is there', { ready: true, failed: false, object }, 'success'],
  ['that is replaced', { ready: false, failed: false, object }, 'refreshing'],
  ['whose replacement failed', { ready: true, failed: true, object, error: new Error() }, 'success'],
  ['that failed to load', { ready: false, failed: true, error: new Error() }, 'transient_error'],
  ['that its collection lacks', { ready: false, failed: true, error: notListed }, 'permanent_error'],
  ['known only from a download in the background', { progress: 0.5 }, 'transient_error'],
])('a chapter %s', (_, load, status) => {
  const state = stateWith(load ? { c: load } : {});
  expect(getChapterResourceSelector('k', 'c')(state).status).toBe(status);
});

test('two chapters that take turns are built once each, whatever their loads tell', () => {
  const loads = { c: { ready: true, object }, d: { ready: true, object: makeChapter('d') } };
  const models = new Set();
  for (let turn = 0; turn < 100; turn++) {
    const state = stateWith({ ...loads, c: { ...loads.c, progress: turn } }, { subjects: initial.subjects });
    for (const chapterId of ['c', 'd'])
      models.add(getChapterWrapperFromCollection(state, { chapterId, collectionId: 'k' })?.object);
  }
  expect(models.size).toBe(2);
});

test('a version is looked for in all collections, then the one of the collection', () => {
  const draft = makeChapter('c', { versionId: 'draft' });
  const state = stateWith(
    { c: { object } },
    { chaptersByCollection: { k: { c: { object } }, z: { c: { object: draft } } } },
  );
  const find = (versionId?: string, collectionId?: string) =>
    getChapterFromVersionOrCollection(state, { chapterId: 'c', versionId, collectionId })?.versionId;
  expect([find('draft', 'k'), find('gone', 'k'), find('gone'), find()]).toEqual(['draft', 'c1', undefined, undefined]);
});

test('of two books with the same version of a chapter, the one that is read gives it', () => {
  const inBook = (collectionId: string) => ({ c: { object: makeChapter('c', { collectionId }) } });
  const state = stateWith({}, { chaptersByCollection: { old: inBook('old'), new: inBook('new') } });
  const place = { chapterId: 'c', versionId: 'c1', collectionId: 'new' };
  expect(getChapterFromVersionOrCollection(state, place)?.collectionId).toBe('new');
});

test('collections are listed from the last one, without those that are not there', () => {
  const describe = (id: string, published: boolean): ChapterDescription => ({
    id,
    versionId: `${id}1`,
    collectionId: 'k',
    title: id,
    classifications: { subjects: ['gone', 'art'] },
    headers: {},
    pinned: false,
    published,
    bnccSkillIds: [],
    _links: { bundle: { href: '' } },
  });
  const collections = ['k', 'l'].map((id) => ({
    id,
    displayName: id,
    chapterDescriptions: [describe(`${id}1`, true), describe(`${id}2`, false)],
  }));
  const state: AppState = {
    ...play([
      ...fetchOf('orderedCollectionIdsResource', {}).done(['k', 'gone', 'l']),
      { type: 'COLLECTIONS_RECEIVED', collections },
    ]),
    subjects: { art },
    connectionStatus: { isOnline: true },
  };
  const official = getOfficialCollectionsWithPublishedChapterIds(state).data;
  expect(official?.map(({ chapterIds }) => chapterIds)).toEqual([['l1'], ['k1']]);
  expect(getChapterDescriptionFromCollection(state, { collectionId: 'k', chapterId: 'k2' })?.subject).toBe(art);
  expect(getChapterDescriptionFromCollection(state, { collectionId: 'x', chapterId: 'k2' })).toBeUndefined();

  // To pin a chapter changes nothing for readers of another collection.
  const pinned = { ...state, ...play([{ type: 'CHAPTER_PINNED', id: 'l1', collectionId: 'l' }], state) };
  const read = (from: AppState, collectionId: string) =>
    getChapterDescriptionFromCollection(from, { collectionId, chapterId: `${collectionId}1` });
  expect(read(pinned, 'k')).toBe(read(state, 'k'));
  expect(read(pinned, 'l')?.pinned).toBe(true);
});
