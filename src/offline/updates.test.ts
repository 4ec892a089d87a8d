import { readFileSync } from 'node:fs';
import { Chapter } from '@/model/models/Chapter';
import * as files from '@/platform/files/files';
import { device } from '@/platform/pretend/pretend';
import { createTestStore } from '@/store/fixtures';
import { bundlesRootFolder } from './bundleFolders';
import { createPublisher, listTree, makeStudent, startApp } from './testing';

const publisher = createPublisher();

/** Starts the app anew, with the collection as the publisher has it now. */
function start() {
  const app = startApp();
  const store = createTestStore();
  store.dispatch({ type: 'LOGIN_SUCCESS', data: makeStudent('ana') });
  store.dispatch({ type: 'COLLECTIONS_RECEIVED', collections: [publisher.collection()] });
  const open = async () => {
    await store.dispatch(app.loadChapterForCollection('c1', 'k1', 's1'));
    const chapter = store.getState().chaptersByCollection.k1?.c1?.object;
    if (!(chapter instanceof Chapter)) return null;
    return { title: chapter.title, picture: readFileSync(files.pathOf(chapter.thumbnail ?? ''), 'utf8') };
  };
  return { ...app, store, open };
}

const chapterFolder = 'collections/k1/chapters/c1';
const oneChapter = ['collections', 'collections/k1', 'collections/k1/chapters', chapterFolder].concat(
  ['chapter.json', 'static', 'static/a.png'].map((name) => `${chapterFolder}/${name}`),
);

const version = (number: number) => ({ title: `c1 in version ${number}`, picture: `c1 drawn for ${number}` });

beforeEach(() => {
  device.network('wifi');
  device.school(publisher.fetch);
});

/** Runs the work, and ends the app at write number `step`, from 0. Says whether the work had got that far. */
async function cutAt(step: number, how: 'before' | 'half' | 'after', work: () => Promise<unknown>): Promise<boolean> {
  let steps = 0;
  const cut = device.cut(() => (steps++ === step ? how : undefined));
  await Promise.race([cut, work()]);
  await device.restart();
  return steps > step;
}

it.each([true, false])(
  'an update cut anywhere leaves a whole chapter (pinned: %s)',
  async (pinned) => {
    publisher.publish('c1', 1);
    const first = start();
    await first.open();
    if (pinned) await first.store.dispatch(first.pinChapter('c1', 'k1'));
    await device.restart();

    let cuts = 0;
    for (let step = 0, isCut = true; isCut; step += 1) {
      for (const how of ['before', 'half', 'after'] as const) {
        const old = cuts + 1;
        publisher.publish('c1', old + 1);
        isCut = await cutAt(step, how, start().open);
        if (!isCut) break;
        cuts += 1;

        device.network('none');
        expect([version(old), version(old + 1)]).toContainEqual(await start().open());
        await device.restart();

        device.network('wifi');
        expect(await start().open()).toEqual(version(old + 1));
        await device.restart();
        expect(listTree(bundlesRootFolder).filter((name) => name !== 'chapterTemp')).toEqual(oneChapter);
      }
    }
    console.info(`${cuts} cuts`);
    expect(cuts).toBeGreaterThanOrEqual(30);
  },
  60_000,
);
