import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { begin, goTo, openCover, writeAnswer } from './activitySteps';
import { openChapter } from './chapterSteps';
import { device, school } from './place';
import { closeAll, press, seen, settle, signIn } from './steps';

const homework = 'A água da sua casa';
const chapter = 'Misturas por toda parte';
const answer = 'O óleo fica em cima';

/** Starts the app again offline, and closes the dialog which says that the phone is nearly full. */
async function restart(page: Page, freeMB: number) {
  await page.goto(`${school.address}?network=none&freeMB=${freeMB}`);
  await press(page, 'Ok, entendido!');
  await page.getByText('Continuar').first().waitFor();
}

async function readChapter(page: Page) {
  await closeAll(page);
  await openChapter(page, chapter);
  await seen(page.getByText(/Uma chuva forte deixou barrenta/)).waitFor();
}

test('on a nearly full phone a student finds at home what was opened at school', async () => {
  const { page } = device;
  await page.goto(`${school.address}?freeMB=60`);
  await press(page, 'Ok, entendido!');
  await signIn(page, 'lia');
  await openCover(page, homework);
  await begin(page);
  await goTo(page, 2);
  await writeAnswer(page, answer);
  await readChapter(page);
  await settle(page);

  await restart(page, 60);
  await openCover(page, homework);
  await begin(page);
  await goTo(page, 2);
  await seen(page.getByText(answer)).waitFor();
  await readChapter(page);

  // Too little space for a chapter: all are deleted but the one that was opened last.
  await restart(page, 5);
  await readChapter(page);
  const held = await page.evaluate(() => JSON.stringify(window.store.getState().answers));
  assert.ok(held.includes(answer));
});
