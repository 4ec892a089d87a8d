import assert from 'node:assert/strict';
import { test } from 'node:test';
import { findCard } from './activitySteps';
import { choose, placeOf } from './followSteps';
import { enlargeLetters } from './largeLetters';
import { opened, school } from './place';
import { back, openClass, press, seen, shows, signIn } from './steps';
import { newDevice, tablet } from './support';
import { atRest, swipe } from './touch';

const phone = { width: 360, height: 740 };

for (const [size, viewport] of Object.entries({ 'a phone': phone, 'a tablet': tablet })) {
  test(`on ${size} three presses lead a teacher from a class to what a student did, and back to the same place`, async (t) => {
    await opened;
    const { page, close } = await newDevice(viewport);
    t.after(close);
    await page.goto(school.address);
    await signIn(page, 'caio');
    await openClass(page, '6º A');
    await press(page, 'Mural');
    await press(page, 'Acompanhar');

    await press(page, 'VER A TURMA');
    await shows(page, 'TeacherSyllabusStudentIndex');
    await choose(page, 'zToA');
    const student = seen(page.getByText('Lia Moreira Sabino', { exact: true }));
    await swipe(seen(page.getByText('Ruan Teles Bonfim')), { y: -200 });
    const studentPlace = await placeOf(student);
    await student.tap();
    await shows(page, 'TeacherSyllabusStudentOverview');
    await choose(page, 'wholeYear');
    await seen(page.getByText('Abertas', { exact: true })).waitFor();
    const homework = await findCard(page, 'O ciclo da água');
    const report = homework.getByRole('button', { name: 'ir para o relatório' });
    await report.scrollIntoViewIfNeeded();
    const reportPlace = await placeOf(report);
    await report.tap();
    await shows(page, 'ActivityStudentReport');

    await back(page);
    await shows(page, 'TeacherSyllabusStudentOverview');
    assert.equal(await placeOf(report), reportPlace);
    await back(page);
    await shows(page, 'TeacherSyllabusStudentIndex');
    assert.equal(await placeOf(student), studentPlace);
    await seen(page.getByText('Z-A', { exact: true })).waitFor();
    await back(page);
    await shows(page, 'StudentGroupOverview');
    await seen(page.getByText('VER A TURMA')).waitFor();
    await back(page);
    await shows(page, 'Home');
  });
}

test('on the smallest screen with the largest letters the sheet and the lists of a class can be used', async (t) => {
  await opened;
  const { page, close } = await newDevice({ width: 360, height: 500 });
  t.after(close);
  await page.goto(school.address);
  await signIn(page, 'caio');
  await enlargeLetters(page, 2);
  await openClass(page, '6º A');
  const invitation = await atRest(page, () => seen(page.getByRole('button', { name: 'Criar' })).boundingBox());
  assert.ok(invitation && invitation.x + invitation.width < 360);
  await press(page, 'Acompanhar');
  await press(page, 'VER A TURMA');
  await shows(page, 'TeacherSyllabusStudentIndex');
  await seen(page.getByTestId('list-options-header-button')).tap();
  await seen(page.getByRole('button', { name: 'Fechar' })).tap();
  await choose(page, 'deliveryRateDesc');
  await seen(page.getByText('Lia Moreira Sabino', { exact: true })).tap();
  await shows(page, 'TeacherSyllabusStudentOverview');
  await choose(page, 'wholeYear');
  await seen(page.getByText('Como separar?', { exact: true })).tap({ trial: true });
});
