import { existsSync, readdirSync } from 'node:fs';
import { mapValues } from 'es-toolkit';
import { createRandom } from '@/common/arrayUtils';
import { flushPromises } from '@/common/promiseUtils';
import { CHAPTER_SPACE_MB, LISTS_SPACE_MB, MIN_STORAGE_SPACE_MB } from '@/common/storageQuota';
import type { Syllabus } from '@/model/records/syllabus';
import { makeSyllabus } from '@/model/syllabi/fixtures';
import * as files from '@/platform/files/files';
import { device } from '@/platform/pretend/pretend';
import { fetchOf } from '@/store/fixtures';
import { setStoredUserTagsAndTagKinds } from '@/store/persistence/storedUser';
import { killApp, startApp as startStore } from '@/store/persistence/testing/killApp';
import { bundlesRootFolder } from './bundleFolders';
import * as chapterFiles from './chapterFiles';
import { showKeptCollections } from './showKeptCollections';
import { createPublisher, makeStudent, startApp } from './testing';

// The weeks are random, but the same in each run. Another WEEKS_SEED makes other weeks.
const seed = process.env.WEEKS_SEED ?? 'March';
const weeks = Number(process.env.WEEKS ?? 6);

const MB = 1024 ** 2;
/** The size of each chapter on the device, in MB. */
const chapterSize = 10;
const minute = 60_000;

const range = (name: string, count: number) => Array.from({ length: count }, (_, index) => `${name}${index}`);
/** The mandatory chapters of the first term, and of the second. */
const terms = [range('march', 6), range('august', 6)];
const mandatory = terms.flat();
const read = range('read', 14);
const syllabus = {
  ...makeSyllabus({ id: 's1', collectionId: 'k1' }),
  periods: [{ chapterPlans: [...mandatory, ...read].map((chapterId) => ({ chapterId })) }],
} as Syllabus;

jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });

/** Lets the pretended clock run, and the device read and write meanwhile. */
async function pass(ms: number) {
  for (let left = ms; left > 0; left -= 5000) {
    await jest.advanceTimersByTimeAsync(Math.min(left, 5000));
    for (let turns = 0; turns < 8; turns += 1) await flushPromises();
  }
}

function listOnDevice(): string[] {
  const folder = `${bundlesRootFolder}/collections/k1/chapters`;
  return existsSync(folder) ? readdirSync(folder) : [];
}

/** The results of all checks. Each is undefined if all was well, else the day and the chapter of the fault. */
const looks = {
  'chapters read last that do not open at home': [] as (string | undefined)[],
  'homes that do not open': [] as (string | undefined)[],
  'mandatory chapters that are missing': [] as (string | undefined)[],
};

async function playWeek(name: string) {
  const random = createRandom(name);
  const below = (count: number) => Math.floor(random() * count);
  const pick = <Item>(list: readonly Item[]) => list[below(list.length)] as Item;

  await killApp();
  for (const folder of [files.folders.documents, files.folders.cache]) await files.remove(folder);
  await setStoredUserTagsAndTagKinds(makeStudent('lia'), [], []);

  const publisher = createPublisher();
  const versions = new Map([...mandatory, ...read].map((id) => [id, 1]));
  for (const [id, version] of versions) publisher.publish(id, version);
  const gone = pick(mandatory);
  const silent = pick(mandatory);
  let wanted = terms[0] ?? [];
  let line: 'good' | 'refuses' | 'silent' = 'good';
  device.school(async (request) => {
    if (line === 'silent' || request.url.includes(`/${silent}/`)) return new Promise(() => {});
    if (line === 'refuses') return new Response('<html>blocked</html>', { headers: { 'Content-Type': 'text/html' } });
    if (request.url.includes('mandatory_download')) return Response.json(wanted);
    if (request.url.includes(`/${gone}/`)) return new Response('', { status: 404 });
    if (request.url.endsWith('.zip')) await new Promise((resolve) => setTimeout(resolve, (2 + below(20)) * 1000));
    return publisher.fetch(request);
  });

  /** The phone's room for chapters, in MB. `least` is the least that was free on the present day. */
  let room = 0;
  /** Whether the phone has room for just eight mandatory chapters, however many others it holds. */
  const isTight = below(3) === 0;
  let least = Infinity;
  jest.spyOn(files, 'freeBytes').mockImplementation(async () => {
    const taken = listOnDevice().filter((id) => !isTight || mandatory.includes(id));
    const free = Math.max(room - taken.length * chapterSize, 5);
    least = Math.min(least, free);
    return free * MB;
  });
  jest
    .spyOn(chapterFiles, 'measureChapter')
    .mockImplementation(async ({ id }) => (listOnDevice().includes(id) ? chapterSize : 0));

  let store = await startStore();
  let app = startApp();
  let isDead = false;
  async function openApp() {
    const now = Date.now();
    store = await startStore();
    // The end of a process resets the pretended clock.
    jest.setSystemTime(now);
    app = startApp();
    isDead = false;
    app.setCurrentSyllabiReader((state) => state.syllabiResource.data ?? []);
    await app.reclaimStorageSpace(LISTS_SPACE_MB, store.dispatch);
    void store.dispatch(showKeptCollections());
    void store.dispatch(app.loadCollections());
    store.dispatch(app.syncMandatoryChapters);
    await pass(1000);
  }

  /** The chapters read, the last one first. `isSure` is false if the app was killed while the chapter was loading. */
  let readLast: { id: string; isSure: boolean }[] = [];
  async function open(id: string) {
    const isReady = () => store.getState().chaptersByCollection.k1?.[id]?.ready === true;
    let isOver = false;
    void store.dispatch(app.loadChapterForCollection(id, 'k1')).finally(() => {
      isOver = true;
    });
    for (let waited = 0; waited < minute && !isOver && !isDead; waited += 5000) await pass(5000);
    if (isReady() || isDead) readLast = [{ id, isSure: !isDead }, ...readLast.filter((one) => one.id !== id)];
    return isReady();
  }

  let goodBreaks = 0;
  let hasHome = false;
  async function spendBreak() {
    const length = (1 + below(15)) * minute;
    const lateness = pick([0, 0, 10_000, 2 * minute]);
    line = pick(['good', 'good', 'good', 'refuses', 'silent']);
    if (below(4) === 0) {
      const id = pick([...versions.keys()]);
      versions.set(id, (versions.get(id) ?? 1) + 1);
      publisher.publish(id, versions.get(id));
    }
    device.network(lateness > 0 ? 'cellular' : 'wifi');
    await openApp();
    if (line === 'good') for (const action of fetchOf('syllabiResource', {}).done([syllabus])) store.dispatch(action);
    if (below(3) === 0) {
      let stepsLeft = below(300);
      void device
        .cut(() => (stepsLeft-- === 0 ? pick(['before', 'half', 'after'] as const) : undefined))
        .then(() => {
          isDead = true;
        });
    }
    await pass(lateness);
    device.network('wifi');
    let left = length;
    const begin = Date.now();
    for (let reads = below(4); reads > 0 && Date.now() - begin < length; reads -= 1) {
      if (isDead) await openApp();
      await open(pick(read));
    }
    left -= Date.now() - begin;
    const wasKilled = isDead;
    if (isDead) await openApp();
    if (left > 0) await pass(left);
    if (isDead) return;
    if (line === 'good' && length >= 5 * minute && !wasKilled && (isTight || least > MIN_STORAGE_SPACE_MB))
      goodBreaks += 1;
    device.state('background');
    await pass(1000);
    hasHome ||= store.getState().syllabiResource.data !== undefined;
  }

  async function beAtHome(day: string) {
    line = 'good';
    device.network('none');
    await openApp();
    await pass(5000);
    const look = (what: keyof typeof looks, isFine: boolean, id = '') =>
      looks[what].push(isFine ? undefined : `${day} ${id}`);
    const { collections, syllabiResource } = store.getState();
    const chapters = collections.objects.k1?.chapterDescriptions ?? [];
    if (hasHome) look('homes that do not open', Boolean(syllabiResource.data) && chapters.length > 0);

    const expected = readLast.slice(0, least < CHAPTER_SPACE_MB ? 1 : 10).reverse();
    const unknown = read.filter((id) => !readLast.some((one) => one.id === id));
    for (const id of unknown.slice(0, below(5))) await open(id);
    for (const { id, isSure } of expected) {
      if (isSure) look('chapters read last that do not open at home', await open(id), id);
    }
    for (const id of wanted) {
      // On a full phone, mandatory chapters may have been removed to make room for those that were read.
      if (goodBreaks < 3 || least < CHAPTER_SPACE_MB || id === gone || id === silent) continue;
      look('mandatory chapters that are missing', await app.isChapterOnDevice({ id, collectionId: 'k1' }), id);
    }
  }

  const isShort = below(3) === 0;
  for (const day of ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday']) {
    room = isShort ? 5 + below(250) : 400 + below(800);
    if (isTight) room = MIN_STORAGE_SPACE_MB + 8 * chapterSize;
    if (day === 'Tuesday') {
      wanted = terms[1] ?? [];
      goodBreaks = 0;
    }
    for (let breaks = 1 + below(3); breaks > 0; breaks -= 1) await spendBreak();
    await beAtHome(`${name}, ${day}`);
    // Chapters were removed to make room: only the one read last is sure to be left.
    if (least < CHAPTER_SPACE_MB) {
      goodBreaks = 0;
      readLast = readLast.slice(0, 1);
    }
    least = Infinity;
  }
}

test('what was read at school opens at home, and what students must have comes during the breaks', async () => {
  for (let week = 1; week <= weeks; week += 1) await playWeek(`${seed}, week ${week}`);
  const faults = mapValues(looks, (all) => all.filter((where) => where !== undefined));
  for (const [what, where] of Object.entries(faults)) {
    console.info(`${where.length} ${what}, of ${looks[what as keyof typeof looks].length}`);
  }
  expect(faults).toEqual(mapValues(looks, () => []));
});
