import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { begin, inView, openCover } from './activitySteps';
import { getPlaceOfChapter } from './chapterSteps';
import { device, school } from './place';
import { signIn } from './steps';
import { newDevice } from './support';
import { swipe } from './touch';

const homework = 'A água da sua casa';

/** Opens a page that four classmates have found helpful before. */
async function openSecondPage(page: Page) {
  await (await inView(page, page.getByLabel('Consultar capítulo'))).tap();
  await page.getByLabel('Página 02').tap();
  await page.getByText('Relembrar sempre ajuda').waitFor({ state: 'detached' });
  await page.getByText('Página 02', { exact: true }).waitFor();
}

test('a page that helped with a homework is marked, and can be read with the line cut', async () => {
  const { page } = device;
  await signIn(page, 'lia');
  await openCover(page, homework);
  await begin(page);
  await openSecondPage(page);
  await (await inView(page, page.getByText('Ajudou 4 nessa questão'))).tap();
  await page.getByText('Ajudou 5 nessa questão').waitFor();

  await page.evaluate(() => window.device.network('none'));
  for (const service of ['platform', 'cdn']) school.control.fault({ kind: 'refuse connection', path: `/${service}/` });
  await page.getByTestId('close-btn').tap();
  await page.getByText('Página 02', { exact: true }).waitFor({ state: 'detached' });
  await openSecondPage(page);
  await page.getByText('Ajudou 5 nessa questão').waitFor();
  await swipe(page.getByTestId('pager').last(), { x: -250 });
  await page.getByText('Página 03', { exact: true }).waitFor();
  school.control.clear();
});

test('a classmate sees who was helped', async (t) => {
  const other = await newDevice();
  t.after(other.close);
  await other.page.goto(school.address);
  await signIn(other.page, 'davi');
  await openCover(other.page, homework);
  await begin(other.page);
  await openSecondPage(other.page);
  await other.page.getByText('Ajudou 5 nessa questão').waitFor();
  await (await inView(other.page, other.page.getByTestId('profile-pictures-on-press'))).tap();
  await other.page.getByText('Lia Moreira Sabino').waitFor();
});

test('after a restart without a network the pages open from practice', async () => {
  const { page } = device;
  const { chapterId, syllabusId } = await getPlaceOfChapter(page, 'Misturas por toda parte');
  for (const service of ['identity', 'platform', 'user-data', 'reports', 'cdn'])
    school.control.fault({ kind: 'refuse connection', path: `/${service}/` });
  await page.goto(`${school.address}/?network=none`);
  await page.waitForFunction(() => window.app);
  const props = { chapterId, syllabusId, initialExerciseId: 'first' };
  await page.evaluate((of) => window.app.navigator.present({ screen: 'ChapterExercises', props: of }), props);
  await openSecondPage(page);
  await page.getByText('Uma fase ou mais de uma?').last().waitFor();
});
