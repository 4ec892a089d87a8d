/*
 * Follows a student through the lists of activities by subject: their counts, the way back to the
 * same place, use without a network, large letters and very long lists. `openSubject` is the usual
 * way in, and returns once a first card is visible. The tests share the school from `./place`,
 * except the one with the largest letters, which needs a school that has just begun. Only the test
 * without a network uses the shared device; the others open and close their own.
 */
import assert from 'node:assert/strict';
import { before, type TestContext, test } from 'node:test';
import type { Page } from 'playwright-core';
import { scrollOn } from './activitySteps';
import { asPerson } from './asPerson';
import { getPlaceOfChapter } from './chapterSteps';
import { findUnreadable } from './findUnreadable';
import { placeOf } from './followSteps';
import { enlargeLetters } from './largeLetters';
import { device, opened, school } from './place';
import { back, openTab, press, push, seen, settle, shows, signIn } from './steps';
import { newDevice, openSchool, tablet } from './support';
import { atRest } from './touch';

const phone = { width: 360, height: 740 };

// The promise is returned, so that the runner waits for it before any test reads `school` or
// `device`.
before(() => opened);

const cards = (page: Page) => page.getByTestId('activity-card').filter({ visible: true });
async function openSubject(page: Page, name: string) {
  await openTab(page, 'homework');
  await press(page, name);
  await shows(page, 'HomeworkBySyllabus');
  await cards(page).first().waitFor();
}

for (const [size, viewport] of Object.entries({ 'a phone': phone, 'a tablet': tablet })) {
  test(`on ${size} a student goes from subject to subject, into an activity and back to the same place`, async (t: TestContext) => {
    const { page, close } = await newDevice(viewport);
    t.after(close);
    await page.goto(school.address);
    await signIn(page, 'lia');
    await openSubject(page, 'História 6º ano');

    // The badge and the tabs are read one after the other, so the counts must have stopped
    // changing before the first of them is read.
    await settle(page);
    const badge = await page.getByTestId('home-tab-homework').textContent();
    const tabs = await page.getByRole('tab').filter({ visible: true }).allTextContents();
    // A tab whose text ends in "(3)" counts as 3, and one without a number in brackets as 0. The
    // sum must equal the first number in the badge, where a badge without digits stands for 0.
    const counts = tabs.map((text) => Number(/\((\d+)\)$/.exec(text)?.[1] ?? 0));
    assert.equal(
      counts.reduce((one, other) => one + other, 0),
      Number(/\d+/.exec(badge ?? '')?.[0] ?? 0),
    );

    // At some hours the name stands there with the number of open activities.
    await seen(page.getByText(/^CIÊNCIAS 6º ANO/)).tap();
    // A locator is looked up anew at each use, so this one also finds the activity after the list
    // has been left and opened again.
    const activity = seen(page.getByText('Depois do laboratório', { exact: true }));
    await activity.scrollIntoViewIfNeeded();
    // Measured after the scrolling and before the tap: this is the position that the list must
    // have again on the way back.
    const place = await placeOf(activity);
    await activity.tap();
    await shows(page, 'StudentHomeworkView');
    await back(page);
    await shows(page, 'HomeworkBySyllabus');
    assert.equal(await placeOf(activity), place);
    await back(page);
    await shows(page, 'Home');
  });
}

test('a list opens without a network for a student who has seen the home alone', async () => {
  const { page } = device;
  await signIn(page, 'lia');
  await page.getByText('Continuar').first().waitFor();
  await settle(page);
  // Loads the app anew with no network, so the list can show only what the device kept from the
  // visit to the home. The `settle` before it lets the running requests finish first.
  await page.goto(`${school.address}?network=none`);
  await openSubject(page, 'Ciências 6º ano');
  await seen(page.getByText('Fazer atividade')).waitFor();
  await settle(page);
  // Counted after `settle`, because an offer to try again could appear late, and a count taken at
  // once would miss it.
  assert.equal(await page.getByText('Tentar novamente').filter({ visible: true }).count(), 0);
});

test('on the smallest screen with the largest letters a student reads each word', async (t) => {
  // The school is new: ten minutes after its start an exam ends, whose week may be listed before the one with a plan.
  const newSchool = await openSchool();
  t.after(newSchool.close);
  const { page, close } = await newDevice({ width: 320, height: 568 });
  t.after(close);
  await page.goto(newSchool.address);
  await signIn(page, 'lia');
  await enlargeLetters(page, 2);
  // Keeps the faults that start with "broken" or "beyond"; what else `findUnreadable` may report
  // doesn't fail this test.
  const isLost = (fault: string) => /^(broken|beyond)/.test(fault);
  const findLost = () => atRest(page, async () => (await page.locator('body').evaluate(findUnreadable)).filter(isLost));

  await page.getByText('Fazer', { exact: true }).first().waitFor();
  assert.deepEqual(await findLost(), []);
  await openTab(page, 'homework');
  await press(page, 'VER ATIVIDADES');
  await press(page, 'Encerradas');
  await press(page, 'O ciclo da água');
  await seen(page.getByText('100% de acerto')).waitFor();
  assert.deepEqual(await findLost(), []);

  const place = await getPlaceOfChapter(page, 'Misturas por toda parte');
  await push(page, { screen: 'ChapterOverview', props: place });
  await page.getByText('De volta à água turva').waitFor();
  assert.deepEqual(await findLost(), []);

  await push(page, { screen: 'StudyGuideReport' });
  // Finds a week by its form, two days and months such as "03/06 a 09/06", since the dates depend
  // on the day of the run.
  await seen(page.getByText(/^\d\d\/\d\d a \d\d\/\d\d$/)).tap();
  await page.getByTestId('option-touchable-1').tap();
  const folded = page.getByLabel(/^Ver Mais: /);
  await folded.first().waitFor();
  // The labels are copied as plain strings before the first tap. `folded` is matched anew at each
  // use, so a day that loses this label on opening would drop out of it halfway through the loop.
  const days = await atRest(page, () => folded.evaluateAll((all) => all.map((one) => one.ariaLabel ?? '')));
  for (const day of days) await page.getByLabel(day, { exact: true }).tap();
  await seen(page.getByText('Matemática 6º ano')).waitFor();
  assert.deepEqual(await findLost(), []);
});

test('of 300 activities a tablet holds the cards around those in view', async (t) => {
  const teacher = await asPerson(school.address, 'caio');
  // Sends 300 copies with the same title and new ids in one request. They stay in the shared
  // school, so a test added below would meet them too.
  await teacher.repeat('Como separar?', 300);
  const { page, close } = await newDevice(tablet);
  t.after(close);
  await page.goto(school.address);
  await signIn(page, 'lia');
  await openSubject(page, 'Ciências 6º ano');
  for (let screens = 0; screens < 4; screens += 1) {
    await scrollOn(page);
    // Counts all cards in the document, visible or not: between 1 and 29 after each of the four
    // scrolls, though the list has at least 300 activities.
    const count = await page.getByTestId('activity-card').count();
    assert.ok(count > 0 && count < 30, `${count} cards`);
  }
});
