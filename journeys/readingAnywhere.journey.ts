/*
 * Checks that a chapter opened once can be read again on the same device when the school gives no
 * answer. The first test signs in and opens the chapter. The tests made from the table of starts
 * then set faults at the school, load the app afresh and leaf through the cards. They share one
 * device and what it keeps, so the first test has to run before the others.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator } from 'playwright-core';
import { openChapter } from './chapterSteps';
import { device, school } from './place';
import { signIn } from './steps';
import { pass, swipe } from './touch';

const title = 'Misturas por toda parte';
const services = ['identity', 'platform', 'user-data', 'reports', 'cdn'];

/** Pages don't wait for the school, so three seconds are enough. The page counts them: a busy machine takes longer. */
async function comesSoon(found: Locator) {
  // A text that shows after 250 ms costs three rounds of 100 ms; one that never shows ends the
  // loop after 30.
  for (let left = 30; left > 0 && !(await found.isVisible()); left -= 1) await pass(device.page, 100);
  assert.ok(await found.isVisible(), `${found}`);
}

/** What a phone meets when it starts again. */
const lines: Record<string, () => Promise<unknown>> = {
  'without a network': () => {
    for (const service of services) school.control.fault({ kind: 'refuse connection', path: `/${service}/` });
    return device.page.goto(`${school.address}/?network=none`);
  },
  'with a school that never answers': () => {
    for (const service of services) school.control.fault({ kind: 'never answer', path: `/${service}/` });
    return device.page.goto(school.address);
  },
  'with a school that refuses every connection': () => {
    for (const service of services) school.control.fault({ kind: 'refuse connection', path: `/${service}/` });
    return device.page.goto(school.address);
  },
};

test('a student opens a chapter, and it comes to the device', async () => {
  await signIn(device.page, 'lia');
  await openChapter(device.page, title);
  await device.page.getByText('Água turva, e agora?').waitFor();
  await device.page.getByText('ENTENDI').first().tap();
});

for (const [name, startAgain] of Object.entries(lines)) {
  test(`after a fresh start ${name} all its pages can be read`, async () => {
    const { page } = device;
    // Takes away the faults of the start before, so that each start meets only its own.
    school.control.clear();
    await startAgain();
    const { chapterId, collectionId } = await openChapter(page, title);
    // Takes the titles from the store, not from the screen, so that the loop below knows what each
    // page has to show. A chapter that the store lacks gives an empty list.
    const cards = await page.evaluate(
      ([collection, chapter]) =>
        window.store.getState().chaptersByCollection[collection]?.[chapter]?.object?.cards?.map((card) => card.title) ??
        [],
      [collectionId, chapterId] as const,
    );
    // An empty list would skip the loop below, and the test would pass with nothing read.
    assert.ok(cards.length > 5);
    for (const [index, text] of cards.entries()) {
      if (index > 0) await swipe(page.getByTestId('pager'), { x: -250 });
      // Indexes start at 0 and pages at 1: index 2 looks for "Página 03 ". The zero is fixed, so
      // this fits chapters of up to nine pages.
      await comesSoon(page.getByText(`Página 0${index + 1} `));
      // Tags are cut out of a title before the search, because the page shows only its text. A
      // card without a title is checked by its number alone.
      if (text) await comesSoon(page.getByText(text.replace(/<[^>]+>/g, ''), { exact: true }).first());
    }
    await page.getByTestId('close-btn').tap();
    await page.getByTestId('pager').waitFor({ state: 'detached' });
  });
}
