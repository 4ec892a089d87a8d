/*
 * Takes a student through a homework, an exam and a choice made of a formula, in a real page of
 * the app. The two hand-in tests then ask the school itself what it has received, so a success
 * message on the screen is not enough to pass. `open` gives each test its own school, device and
 * signed-in student, which keeps one test's answers out of the next.
 */
import assert from 'node:assert/strict';
import { type TestContext, test } from 'node:test';
import { begin, choose, goTo, openCover, restsAt, writeAnswer } from './activitySteps';
import { asPerson } from './asPerson';
import { press, seen, signIn } from './steps';
import { newDevice, openSchool, tablet } from './support';
import { pass } from './touch';

const phone = { width: 360, height: 740 };

/** Opens a school of its own for each test: one of its exams ends ten minutes after that. */
async function open(t: TestContext, username: string, viewport = phone) {
  // Each cleanup is registered as soon as its resource exists, so that a sign-in that fails later
  // still closes both the school and the device.
  const school = await openSchool();
  t.after(school.close);
  const device = await newDevice(viewport);
  t.after(device.close);
  await device.page.goto(school.address);
  await signIn(device.page, username);
  return { ...device, person: await asPerson(school.address, username) };
}

for (const [name, username, viewport] of [
  ['phone', 'lia', phone],
  ['tablet', 'yara', tablet],
] as const) {
  test(`on a ${name} a student does a homework, and hands it in`, async (t) => {
    const { page, person } = await open(t, username, viewport);
    await openCover(page, 'A água da sua casa');
    await begin(page);
    await choose(page);
    await goTo(page, 2);
    await writeAnswer(page, 'O óleo fica em cima');
    await seen(page.getByTestId('submit-btn')).tap();
    await page.getByText('Atividade entregue').waitFor();
    const picture = await page.locator('img[src*=FeedbackSuccess]').boundingBox();
    // The phone gives 360 - 48 = 312; from a width of 552 on, the cap of 504 holds. A picture that
    // isn't drawn has no box, and fails here as well.
    assert.equal(picture?.width, Math.min(viewport.width - 48, 504));
    await press(page, 'Continuar');
    const homework = await person.readWork('A água da sua casa');
    assert.deepEqual(homework, {
      texts: ['O óleo fica em cima'],
      photos: [],
      choices: 1,
      areFinal: true,
      isFinished: true,
    });
  });

  test(`on a ${name} a student does an exam, and hands it in`, async (t) => {
    const { page, person } = await open(t, username, viewport);
    await openCover(page, 'Dez minutos de múltiplos');
    await begin(page);
    await choose(page);
    await seen(page.getByTestId('submit-btn')).tap();
    await page.getByText('Falta responder uma questão.').waitFor();
    await press(page, 'Questão 02');
    // `choose` takes the first radio in view, so a tap before the pager rests could land on
    // question 1 again and leave the second unanswered.
    await restsAt(page, 2);
    await choose(page);
    await pass(page, 5000); // the button takes one press in five seconds
    await seen(page.getByTestId('submit-btn')).tap();
    await press(page, 'Entregar prova');
    await page.getByText('Prova entregue para Prof. Nara').waitFor();
    const exam = await person.readWork('Dez minutos de múltiplos');
    assert.deepEqual([exam.choices, exam.areFinal, exam.isFinished], [2, true, true]);
  });
}

test('a choice that is nothing but a formula is chosen by a press of the formula', async (t) => {
  const { page } = await open(t, 'lia');
  await openCover(page, 'Prova: frações');
  await begin(page);
  // The tap goes to the picture inside the radio rather than to the radio, and the next line
  // proves that it got through.
  await page.getByRole('radio', { name: 'B. 6/10' }).getByRole('img', { name: '6/10' }).first().tap();
  await page.getByRole('radio', { name: 'B. 6/10', checked: true }).waitFor();
});
