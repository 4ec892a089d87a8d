import * as files from '@/platform/files/files';
import { device } from '@/platform/pretend/pretend';
import { createTestStore } from '@/store/fixtures';
import { contentDatabase } from './contentDatabase';
import { loadChapterForCollection } from './loadChapterForCollection';
import { changeViewingDraft, loadChapterVersion, refreshChapter } from './refreshChapter';
import { createPublisher, listTree, makeStudent } from './testing';

beforeAll(async () => {
  contentDatabase.setup();
  await files.makeFolder(files.folders.documents);
});
const publisher = createPublisher();
const preview = 'http://school.test/platform/preview/learning-objects/c1';

let store: ReturnType<typeof createTestStore>;
beforeEach(() => {
  publisher.publish('c1', 3);
  publisher.asked = [];
  publisher.answers = {
    '/preview/': ({ url }) =>
      Response.json({
        id: 'c1',
        version_id: 'v3',
        collection_id: 'k1',
        display_name: url.includes('mode=draft') ? 'Rascunho' : 'Publicado',
        cards: [],
      }),
  };
  device.school(publisher.fetch);
  store = createTestStore();
  store.dispatch({ type: 'LOGIN_SUCCESS', data: makeStudent('ana') });
  store.dispatch({ type: 'COLLECTIONS_RECEIVED', collections: [publisher.collection()] });
});

const shown = () => store.getState().chaptersByCollection.k1?.c1?.object?.title;

it('asks the platform for the version at hand, and leaves the device alone', async () => {
  const before = listTree();
  await store.dispatch(refreshChapter('c1', 'k1'));
  expect(publisher.asked).toEqual([]);

  await store.dispatch(loadChapterForCollection('c1', 'k1', 's1', false, true));
  expect(shown()).toBe('Rascunho');
  await store.dispatch(changeViewingDraft('c1', 'k1'));
  expect(shown()).toBe('Publicado');
  await store.dispatch(changeViewingDraft('c1', 'k1'));
  await store.dispatch(refreshChapter('c1', 'k1'));
  expect(shown()).toBe('Rascunho');
  expect(publisher.asked).toEqual(
    ['draft', 'stable', 'draft', 'draft'].map((mode) => `${preview}/versions/v3?dpr=2&mode=${mode}`),
  );
  expect(listTree()).toEqual(before);
});

it('finds a chapter that left its collection by its version, and files the failure of a version apart', async () => {
  await store.dispatch(loadChapterVersion('c1', 'v3', false));
  const { collections } = store.getState();
  const [collection] = Object.values(collections.objects);
  if (collection)
    store.dispatch({ type: 'COLLECTIONS_RECEIVED', collections: [{ ...collection, chapterDescriptions: [] }] });
  await store.dispatch(refreshChapter('c1', 'k1'));
  expect(store.getState().chaptersByCollection.k1?.c1).toMatchObject({ ready: true, failed: false });

  publisher.answers = {};
  await store.dispatch(loadChapterVersion('c1', 'v3', false));
  expect(store.getState().chaptersByCollection.error?.c1).toMatchObject({ ready: false, failed: true });
  await expect(store.dispatch(changeViewingDraft('c1', 'k1'))).rejects.toThrow('HTTP 404');
  expect(shown()).toBe('Publicado');
});
