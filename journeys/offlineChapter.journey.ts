/*
 * Checks what of a chapter and an exercise stays readable on the device when the school can't be
 * reached. The tests depend on their order: the first finds the contents and keeps them in a
 * variable, and the other two read it. The finding and opening functions run inside the page, so
 * they can use nothing but their argument and the page's globals. Their results come back as plain
 * data that the tests compare.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { device, school } from './place';
import { settle, signIn } from './steps';

let contents: Contents;

/** What the screens of a chapter and of an exam ask for; null until the home has loaded their lists. */
function findContents() {
  const { collections, studentActivitiesResource, syllabiResource } = window.store.getState();
  const chapter = Object.values(collections.objects)
    .flatMap(({ chapterDescriptions }) => chapterDescriptions)
    .find(({ title }) => title === 'Misturas por toda parte');
  // The syllabus is tied to the chapter by their common collection. Without a chapter this may
  // compare with undefined, which the check below makes harmless.
  const syllabus = syllabiResource.data?.find(({ collectionId }) => collectionId === chapter?.collectionId);
  const exam = Object.values(studentActivitiesResource)
    .flatMap(({ data }) => data ?? [])
    .find(({ exerciseBundleETags }) => exerciseBundleETags);
  // Null makes `waitForFunction` ask again, so the test goes on once all three are found.
  if (!chapter || !syllabus || !exam) return null;
  // The exercise key must be the one under which the store files the bundle, since `openContents`
  // reads the result back with it.
  return {
    chapter: { chapterId: chapter.id, collectionId: chapter.collectionId, syllabusId: syllabus.id },
    exercise: {
      key: `${exam.exerciseIds[0]}/${exam.exerciseBundleETags?.[0]}`,
      exerciseBundleUriByPixelRatio: exam.exerciseBundleURIs?.[0] ?? {},
    },
  };
}
type Contents = NonNullable<ReturnType<typeof findContents>>;

/** Opens the chapter and the exercise, and gives their texts and the widths of all pictures. */
async function openContents({ chapter, exercise }: Contents) {
  const { getState, load } = window.store;
  await load('chapterResource', chapter);
  await load('exerciseFromBundleResource', exercise);
  const { chapterId, collectionId, syllabusId } = chapter;
  const key = `${syllabusId}-${chapterId}`;
  // The solutions follow the chapter by themselves, or fail to.
  while ((getState().chapterExerciseSolutions[key]?.status ?? 'pending') === 'pending') {
    await new Promise((resolve) => setTimeout(resolve, 50));
  }
  // Read again after the loads, so that it holds what they stored.
  const { chaptersByCollection, chapterExerciseSolutions, exerciseBundleResources } = getState();
  const solutions = chapterExerciseSolutions[key]?.data;
  // Missing solutions become the text 'null', which the last test looks for. `pinned` stands after
  // the spread, so it replaces the stored value.
  const texts = {
    // The chapter may be pinned meanwhile: mandatory ones come by themselves.
    chapter: JSON.stringify({ ...chaptersByCollection[collectionId]?.[chapterId]?.object, pinned: null }),
    // Solutions come in any order.
    solutions: JSON.stringify(solutions ? Object.entries(solutions).sort() : null),
    exercise: JSON.stringify(exerciseBundleResources[exercise.key]?.data ?? null),
  };
  const widths: number[] = [];
  // Finds addresses that are a whole JSON string, from the quote before `/device` to the one after
  // `.png`.
  for (const [, src = ''] of Object.values(texts)
    .join()
    .matchAll(/"(\/device[^"]+\.png)"/g)) {
    const picture = Object.assign(new Image(), { src });
    // Rejects if the picture can't be loaded, which fails the test. The natural width is known
    // only after loading.
    await picture.decode();
    widths.push(picture.naturalWidth);
  }
  return { ...texts, widths };
}

/** Starts the app again without a network. The page's own files stand for an installed app. */
async function restartOffline(page: Page) {
  await settle(page);
  for (const service of ['identity', 'platform', 'user-data', 'reports', 'cdn']) {
    // The faults outlast this function, so the tests that follow begin with `clear()`. They name
    // the services and not the whole server, because the page itself must still load.
    school.control.fault({ kind: 'refuse connection', path: `/${service}/` });
  }
  await page.goto(`${school.address}/?network=none`);
  await page.waitForFunction(() => window.store?.getState().collections.fetched);
}

test('a chapter and an exercise that were opened once open without a network', async () => {
  const { page } = device;
  await signIn(page, 'lia');
  const found = await (await page.waitForFunction(findContents)).jsonValue();
  assert.ok(found);
  contents = found;

  const online = await page.evaluate(openContents, contents);
  assert.match(online.chapter, /reúne duas ou mais substâncias/);
  assert.match(online.solutions, /No chá coado/);
  assert.match(online.exercise, /questionId/);
  // `every` is true for an empty list, so the count is needed to prove that pictures were found.
  assert.ok(online.widths.length > 2 && online.widths.every((width) => width > 100));
  await restartOffline(page);
  // The same function runs again, so texts, widths and their order must equal those from the first
  // opening.
  assert.deepEqual(await page.evaluate(openContents, contents), online);
});

test('with a school that never answers, the chapter is there at once, and its solutions are still awaited', async () => {
  const { page } = device;
  school.control.clear();
  for (const service of ['identity', 'platform', 'user-data', 'reports', 'cdn']) {
    school.control.fault({ kind: 'never answer', path: `/${service}/` });
  }
  await page.goto(school.address);
  await page.waitForFunction(() => window.app);
  // The time varies between runs, so it is split off from what is compared exactly.
  const { ms, ...status } = await page.evaluate(async ({ chapterId, collectionId, syllabusId }) => {
    const { getState, load } = window.store;
    let ms = 0; // the page's own time: a busy machine takes some of it away
    // A tick that comes late isn't made up for, so the sum may lag behind real time. Below 1000
    // means at most 19 ticks, or 950 ms.
    const clock = setInterval(() => (ms += 50), 50);
    while (!getState().collections.fetched) await new Promise((resolve) => setTimeout(resolve, 10));
    await load('chapterResource', { chapterId, collectionId, syllabusId });
    const { chaptersByCollection, chapterExerciseSolutions } = getState();
    clearInterval(clock);
    // A chapter that isn't there gives undefined, and the comparison below then reports it.
    const { ready } = chaptersByCollection[collectionId]?.[chapterId] ?? {};
    const solutions = chapterExerciseSolutions[`${syllabusId}-${chapterId}`]?.status;
    return { ready, solutions, ms };
  }, contents.chapter);
  assert.deepEqual(status, { ready: true, solutions: 'pending' });
  assert.ok(ms < 1000, `The chapter took ${ms} ms`);
});

test('the next student on the device reads the same chapter, without the solutions of the first', async () => {
  const { page } = device;
  // The faults of the test before would otherwise block signing out and in.
  school.control.clear();
  await page.goto(school.address);
  await page.getByText('Perfil').tap();
  await page.getByTestId('logout-btn').tap();
  await signIn(page, 'davi');
  await page.getByText(', Davi').waitFor();

  await restartOffline(page);
  // The ids were found as the first student. Here they are opened from the second one's store.
  const { chapter, solutions } = await page.evaluate(openContents, contents);
  assert.match(chapter, /reúne duas ou mais substâncias/);
  assert.doesNotMatch(chapter, /No chá coado/);
  assert.equal(solutions, 'null');
});
