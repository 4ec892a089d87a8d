import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { begin, goTo, openCover } from './activitySteps';
import { openChapter } from './chapterSteps';
import { device, school } from './place';
import { signIn } from './steps';
import { swipe } from './touch';

const homework = 'A água da sua casa';

/** The titles of these chapters, once all stay on the device. A download that was cut off goes on where it stood. */
const getKept = (wanted: string[]) => {
  const all = Object.values(window.store.getState().collections.objects).flatMap((one) => one.chapterDescriptions);
  const kept = all.filter(({ id, pinned }) => pinned && wanted.includes(id));
  return kept.length === wanted.length && kept.map(({ title }) => title);
};

/** Empties the cache folder, as the system may do, from a page of the same device on which the app doesn't run. */
async function emptyCacheFolder(page: Page) {
  await page.goto(`${school.address}/deviceFiles.js`);
  await page.evaluate(async () => {
    const device = await navigator.storage.getDirectory();
    for await (const name of device.keys()) if (name === 'cache') await device.removeEntry(name, { recursive: true });
  });
}

/** Reads a chapter to its end. Gives how many pictures it showed, and those that did not come. */
async function read(page: Page, title: string) {
  const { chapterId, collectionId, syllabusId } = await openChapter(page, title);
  const pages = Number((await page.getByText(/de \d\d$/).textContent())?.slice(-2));
  const pictures = new Map<string, boolean>();
  for (let number = 1; number <= pages; number += 1) {
    if (number > 1) await swipe(page.getByTestId('pager'), { x: -250 });
    await page.getByText(`Página ${String(number).padStart(2, '0')} `).waitFor();
    const shown = await page.evaluate(async () => {
      const all = [...document.images].filter(({ src }) => src.includes('/device/'));
      return Promise.all(
        all.map(async (image) => {
          await image.decode().catch(() => undefined);
          return [image.src, image.naturalWidth > 0] as const;
        }),
      );
    });
    for (const [src, isThere] of shown) pictures.set(src, isThere);
  }
  const [exercises, solutions] = await page.evaluate(
    ([collection, chapter, syllabus]) => {
      const { chapterExerciseSolutions, chaptersByCollection } = window.store.getState();
      const cards = JSON.stringify(chaptersByCollection[collection]?.[chapter]?.object?.cards);
      const held = chapterExerciseSolutions[`${syllabus}-${chapter}`]?.data ?? {};
      return [(cards.match(/"exerciseId"/g) ?? []).length, Object.keys(held).length];
    },
    [collectionId, chapterId, syllabusId] as const,
  );
  await page.getByTestId('close-btn').tap();
  await page.getByTestId('pager').waitFor({ state: 'detached' });
  return { pages, pictures: pictures.size, missing: [...pictures].filter(([, is]) => !is), exercises, solutions };
}

test('without a line, and with an emptied cache folder, chapters and homework open whole', async () => {
  const { page } = device;
  await signIn(page, 'lia');
  await openCover(page, homework);
  await begin(page);
  // A start that finds books begins to download chapters at once. After a first sign-in that may take a minute.
  await page.reload({ waitUntil: 'commit' });
  const list = await page.waitForResponse('**/chapters/mandatory_download');
  const kept = await (await page.waitForFunction(getKept, (await list.json()) as string[])).jsonValue();
  assert.ok(kept && kept.length > 2);

  await emptyCacheFolder(page);
  for (const service of ['identity', 'platform', 'user-data', 'reports', 'cdn']) {
    school.control.fault({ kind: 'refuse connection', path: `/${service}/` });
  }
  await page.goto(`${school.address}/?network=none`);
  await openCover(page, homework);
  await begin(page);
  await page.getByText('Qual destes alimentos é uma mistura homogênea?').waitFor();
  await goTo(page, 2);
  await page.getByText('Responda aqui', { exact: true }).first().waitFor();
  await page.goto(`${school.address}/?network=none`);
  for (const title of kept) {
    const { pages, pictures, missing, exercises, solutions } = await read(page, title);
    assert.deepEqual(missing, [], title);
    assert.ok(pages > 3 && pictures > 0 && exercises > 0 && solutions > 0, title);
  }
});
