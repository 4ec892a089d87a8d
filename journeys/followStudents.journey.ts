import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { asPerson } from './asPerson';
import { choose, placeOf } from './followSteps';
import { opened, school } from './place';
import { back, chooseTab, openTab, press, seen, shows, signIn } from './steps';
import { newDevice, tablet } from './support';
import { swipe } from './touch';

const phone = { width: 360, height: 740 };

/** Opens the month of the homework first, if it is closed: in January that of December is. */
async function findHomework(page: Page, title: string) {
  const { end_date } = await (await asPerson(school.address, 'rosa')).find(title);
  const month = seen(page.getByTestId(`section-${new Date(end_date ?? '').getMonth() + 1}-touchable`));
  if ((await month.getAttribute('aria-expanded')) === 'false') await month.tap();
  return seen(page.getByText(title, { exact: true }));
}

for (const [size, viewport] of Object.entries({ 'a phone': phone, 'a tablet': tablet })) {
  test(`on ${size} a coordinator goes from a class to a student's report, and from a subject to that of a class`, async (t) => {
    await opened;
    const { page, close } = await newDevice(viewport);
    t.after(close);
    await page.goto(school.address);
    await signIn(page, 'rosa');

    await openTab(page, 'students');
    await press(page, '6º A');
    await shows(page, 'CoordinatorStudentIndex');
    await choose(page, 'zToA');
    const student = seen(page.getByText('Lia Moreira Sabino', { exact: true }));
    await swipe(seen(page.getByText('Ruan Teles Bonfim')), { y: -200 });
    const studentPlace = await placeOf(student);
    await student.tap();
    await shows(page, 'CoordinatorStudentSyllabusIndex');
    await choose(page, 'wholeYear');
    await press(page, 'Ciências 6º ano');
    await shows(page, 'CoordinatorStudentSyllabusOverview');
    const options = seen(page.getByTestId('list-options-header-button'));
    const top = await placeOf(options);
    const homework = await findHomework(page, 'O ciclo da água');
    await swipe(homework, { y: -150 });
    const homeworkPlace = await placeOf(homework);
    await homework.tap();
    await shows(page, 'ActivityStudentReport');

    await back(page);
    await shows(page, 'CoordinatorStudentSyllabusOverview');
    assert.equal(await placeOf(homework), homeworkPlace);
    await chooseTab(page, 'HISTÓRIA 6º ANO');
    await (await findHomework(page, 'Pistas do passado')).waitFor();
    assert.equal(await placeOf(options), top, 'The next subject does not begin at its top');
    await back(page);
    await shows(page, 'CoordinatorStudentSyllabusIndex');
    await press(page, 'LIMPAR');
    await back(page);
    await shows(page, 'CoordinatorStudentIndex');
    assert.equal(await placeOf(student), studentPlace);
    await seen(page.getByText('Z-A', { exact: true })).waitFor();
    await back(page);

    await openTab(page, 'syllabi');
    await seen(page.getByText('VER TODAS AS ATIVIDADES').first()).tap();
    await shows(page, 'SyllabusHomeworkIndex');
    await chooseTab(page, '6º B');
    const given = seen(page.getByTestId(/^syllabus-hw-card-/).first());
    await swipe(given, { y: -120 });
    const givenPlace = await placeOf(given);
    await given.tap();
    await shows(page, 'ActivityReport');
    await back(page);
    await shows(page, 'SyllabusHomeworkIndex');
    assert.equal(await placeOf(given), givenPlace);
    await page.locator('[data-testid="tab-selector-6º B"][aria-selected=true]').waitFor();
    await back(page);
    await shows(page, 'Home');
  });
}
