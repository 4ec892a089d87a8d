/*
 * Checks that a reader's notes and place survive other windows, other letter sizes and covering
 * screens, and that a wide table and the pager share the same drag. The tests work on one shared
 * device, where one person signs in before the first. Windows and letters stay as they were last
 * set there, so the tests that choose large letters go back to normal ones and close the chapter
 * at their end.
 */
import assert from 'node:assert/strict';
import { before, test } from 'node:test';
import type { Locator, Page } from 'playwright-core';
import { begin, openCover, restsAt } from './activitySteps';
import { openChapter } from './chapterSteps';
import { device, opened, school } from './place';
import { push, signIn } from './steps';
import { newDevice } from './support';
import { hold, newFingers, pass, swipe } from './touch';

const title = 'Misturas por toda parte';
const small = { width: 360, height: 740 };
const upright = { width: 1024, height: 1366 };
const turned = { width: 1366, height: 1024 };

before(async () => {
  await opened;
  await signIn(device.page, 'caio');
});

const close = async (page: Page) => {
  // The last button belongs to the screen on top. The wait ends only when no close button is left,
  // so that the next opening can't meet an old one.
  await page.getByTestId('close-btn').last().tap();
  await page.getByTestId('close-btn').waitFor({ state: 'detached' });
};

async function chooseLetters(page: Page, size: 'Normal' | 'Grande') {
  await page.getByTestId('font-scale-btn').getByRole('button').tap();
  await page.getByText(size, { exact: true }).tap();
  // The heading leaves together with the choice of sizes. Until then a tap could meet the choice
  // instead of the page.
  await page.getByText('Tamanho da fonte').waitFor({ state: 'detached' });
  await pass(page, 1200); // until then the page may still scroll, to keep its place
}

test('one press on a marked text leads to its note, in every window and with all letters', async () => {
  const { page } = device;
  const text = page.getByText(/Uma chuva forte deixou barrenta/);
  const field = page.getByTestId('text-input-comment');
  const save = async () => {
    await page.getByTestId('highlight-save-button').tap();
    await field.waitFor({ state: 'detached' });
  };
  await openChapter(page, title);
  await page.getByText('ENTENDI').first().tap();
  // Three windows with two letter sizes each make six rounds. A round begins with the chapter open
  // and the text unmarked, and the deletion at its end brings that state back for the next.
  for (const size of [small, upright, turned]) {
    await page.setViewportSize(size);
    for (const letters of ['Normal', 'Grande'] as const) {
      await chooseLetters(page, letters);
      await hold(text);
      const tip = page.getByText('ENTENDI', { exact: true });
      // Holding the text may bring a tip first or the field at once. This waits for whichever
      // comes, and taps the tip only if it is there.
      await tip.or(field).waitFor();
      if (await tip.isVisible()) await tip.tap();
      await field.tap();
      await field.pressSequentially('Cai na prova');
      await save();
      await close(page);

      await openChapter(page, title);
      // A single tap now, not a hold: the text was marked before the chapter was closed, and the
      // mark itself has to lead to the field.
      await text.tap();
      await field.tap();
      // Puts the cursor behind the saved words, so that "Cai na prova" and " de maio" join to "Cai
      // na prova de maio". Typed at another place, the addition would split the note, and the
      // comparison after the third opening would fail.
      await field.press('End');
      await field.pressSequentially(' de maio');
      await save();
      await close(page);

      await openChapter(page, title);
      await text.tap();
      assert.equal(await field.inputValue(), 'Cai na prova de maio', `${letters}, ${size.width} wide`);
      await page.getByTestId('highlight-delete-button').tap();
      await page.getByRole('alertdialog').getByText('Excluir', { exact: true }).tap();
      await field.waitFor({ state: 'detached' });
    }
  }
  await chooseLetters(page, 'Normal');
  await close(page);
});

test('whoever reads in the middle of a long page stays there through letters, notes and turns', async () => {
  const { page } = device;
  await page.setViewportSize(turned);
  await openChapter(page, title, { selectedCardIndex: 2 });
  const text = page.getByText(/Repare que nenhum|Catação: retirar/).first();
  // Scrolls without a finger, then pauses, so that the place is settled before the first change.
  await text.evaluate((one) => one.scrollIntoView({ block: 'start' }));
  await pass(page, 1500);
  const isInView = async () => {
    const box = await text.boundingBox();
    const height = page.viewportSize()?.height ?? 0;
    // In view means that the text ends below the top 60 pixels and starts above the window's lower
    // edge. In a window 740 high, a box from 700 to 900 counts, and one from -100 to 50 doesn't. A
    // hidden element has no box and counts as out of view.
    return !!box && box.y + box.height > 60 && box.y < height;
  };
  // The changes build on each other: the upright tablet still has the large letters, and the
  // second tap on the notes button takes the notes away again. Another order would test other
  // combinations, and a place lost in one step is named by that step.
  const changes: [name: string, change: () => Promise<unknown>][] = [
    ['the largest letters', () => chooseLetters(page, 'Grande')],
    ['an upright tablet', () => page.setViewportSize(upright)],
    ['normal letters', () => chooseLetters(page, 'Normal')],
    ['a turned tablet', () => page.setViewportSize(turned)],
    ['notes', () => page.getByTestId('show-side-notes-btn').tap()],
    ['no notes', () => page.getByTestId('show-side-notes-btn').tap()],
    ['a phone', () => page.setViewportSize(small)],
    ['large letters on a phone', () => chooseLetters(page, 'Grande')],
    ['normal letters on a phone', () => chooseLetters(page, 'Normal')],
  ];
  for (const [name, change] of changes) {
    await change();
    await pass(page, 1500);
    assert.ok(await isInView(), name);
  }
  await close(page);
});

async function drag(page: Page, target: Locator, x: number) {
  const box = await target.boundingBox();
  assert.ok(box);
  const fingers = await newFingers(page);
  // The finger starts at x 300 whatever the target's width, which lies inside the small window of
  // 360 and leaves room for 250 pixels to the left. Its height follows the target, 20 pixels below
  // the upper edge.
  await fingers.down(1, { x: 300, y: box.y + 20 });
  await fingers.move({ 1: { x } });
  await fingers.up(1, 100);
  await pass(page, 1000);
}

test('a finger moves a table that is too wide, and beside it turns the page', async () => {
  const { page } = device;
  await page.setViewportSize(small);
  await openChapter(page, 'A Terra por dentro', { selectedCardIndex: 1 });
  await chooseLetters(page, 'Grande');
  const number = () =>
    page
      .getByText(/^Página \d\d/)
      .first()
      .textContent();
  const cell = page.getByText('Profundidade', { exact: true });
  await cell.scrollIntoViewIfNeeded();
  // The page number tells whether the pager moved: it has to stay the same while the table is
  // dragged, and to differ after the drag on the heading.
  const pageBefore = await number();
  const left = async () => (await cell.boundingBox())?.x ?? 0;
  const before = await left();
  for (const times of [1, 2, 3]) {
    await drag(page, cell, -250);
    // Measured against the start, not against the drag before: a cell that stood at 200 has to be
    // left of 150 each time. A table that has reached its end may thus stand still in a later
    // drag, but the page must not turn even then.
    assert.ok((await left()) < before - 50, `drag ${times}`);
    assert.equal(await number(), pageBefore);
  }
  const heading = page.getByTestId('card-title').filter({ hasText: 'Três camadas' });
  await heading.scrollIntoViewIfNeeded();
  // The same drag as before, but it starts on a heading outside the table, so it goes to the
  // pager.
  await drag(page, heading, -250);
  assert.notEqual(await number(), pageBefore);
  await chooseLetters(page, 'Normal');
  await close(page);
});

/** Turns the device while another screen lies over the open one. */
async function turnCovered(page: Page) {
  // The first size is the small window on its side, 740 wide and 360 high. Each of the three sizes
  // is set while the screen is covered; the return to the small window below happens uncovered.
  for (const size of [{ width: small.height, height: small.width }, small, upright]) {
    await push(page, { screen: 'ProfileCredits' });
    await page.setViewportSize(size);
    await pass(page, 500);
    await page.evaluate(() => window.app.navigator.pop());
    await pass(page, 1500);
  }
  await page.setViewportSize(small);
  await pass(page, 1500);
}

test('pages and questions that are turned under another screen are the same afterwards', async (t) => {
  const { page } = device;
  await page.setViewportSize(small);
  // Card indexes start at 0, so index 1 is page 02, and one swipe to the left leads to page 03.
  const { chapterId, syllabusId } = await openChapter(page, title, { selectedCardIndex: 1 });
  await turnCovered(page);
  await page.getByText(/Página 02 /).waitFor();
  await swipe(page.getByTestId('pager'), { x: -250 });
  await page.getByText(/Página 03 /).waitFor();
  await close(page);

  const props = { chapterId, syllabusId, initialExerciseId: 'first' };
  await page.evaluate((of) => window.app.navigator.present({ screen: 'ChapterExercises', props: of }), props);
  // Covered screens may stay in the page with pagers of their own, so the last one is taken.
  await swipe(page.getByTestId('pager').last(), { x: -250 });
  const header = page.getByText(/Questão 02 de/).last();
  await header.waitFor();
  await turnCovered(page);
  await header.waitFor();

  const student = await newDevice(small);
  // Closes the second device even when a later step fails.
  t.after(student.close);
  await student.page.goto(school.address);
  await signIn(student.page, 'lia');
  await openCover(student.page, 'A água da sua casa');
  await begin(student.page);
  await swipe(student.page.getByTestId('pager').last(), { x: -250 });
  // Checked before the turns as well, so that a swipe that did nothing isn't taken for a place
  // lost by turning.
  await restsAt(student.page, 2);
  await turnCovered(student.page);
  await restsAt(student.page, 2);
});
