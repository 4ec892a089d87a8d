import type { ChapterDescription, Collection } from '@/model/records/chapter';
import type { AppAction } from '../actionTable';
import { play } from '../fixtures';
import { getCollections, getCollectionsWithPublishedChapterDescriptions } from './getCollections';

const chapter = (id: string, published: boolean) => ({ id, published, pinned: false }) as ChapterDescription;
const collection: Collection = {
  id: 'k1',
  displayName: 'Matemática',
  chapterDescriptions: [chapter('a', true), chapter('b', false)],
};
const received = (...collections: Collection[]): AppAction => ({ type: 'COLLECTIONS_RECEIVED', collections });
const loaded = play([received(collection)]);

test('collections stay through loads that bring none, and through failures', () => {
  const { collections } = play(
    [{ type: 'COLLECTIONS_REQUESTED' }, received(), { type: 'COLLECTIONS_RECEIVE_ERROR', error: null }],
    loaded,
  );
  expect(collections).toMatchObject({ fetched: true, loading: false, error: true });
  expect(collections.objects).toBe(loaded.collections.objects);
});

test('a pin marks its chapter, and makes no collection that was not loaded', () => {
  const pin = (collectionId: string): AppAction => ({ type: 'CHAPTER_PINNED', id: 'a', collectionId });
  const pinned = play([pin('k1')], loaded);
  expect(pinned.collections.objects.k1?.chapterDescriptions.map((description) => description.pinned)).toEqual([
    true,
    false,
  ]);
  expect(play([pin('k1'), pin('k2')], pinned)).toBe(pinned);
});

test('the published chapters are chosen once for each state of the collections', () => {
  const published = getCollectionsWithPublishedChapterDescriptions(loaded);
  expect(published.objects.k1?.chapterDescriptions).toEqual([chapter('a', true)]);
  expect(getCollectionsWithPublishedChapterDescriptions({ ...loaded })).toBe(published);
  const empty = play([]);
  expect(getCollectionsWithPublishedChapterDescriptions(empty)).toBe(getCollections(empty));
});
