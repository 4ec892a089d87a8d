import assert from 'node:assert/strict';
import { after, before, type TestContext, test } from 'node:test';
import { press, seen } from './accountSteps';
import { asPerson, begin, choose, goTo, openCover, writeAnswer } from './activitySteps';
import { signIn } from './steps';
import { newDevice, openSchool } from './support';

let school: Awaited<ReturnType<typeof openSchool>>;
before(async () => {
  school = await openSchool();
});
after(() => school.close());

const phone = { width: 360, height: 740 };

async function open(t: TestContext, username: string) {
  const device = await newDevice(phone);
  t.after(device.close);
  await device.page.goto(school.address);
  await signIn(device.page, username);
  return { ...device, person: await asPerson(school.address, username) };
}

test('on a phone a student does a homework, and hands it in', { timeout: 120_000 }, async (t) => {
  const { page, person } = await open(t, 'lia');
  page.setDefaultTimeout(8000);
  await openCover(page, 'A água da sua casa');
  await begin(page);
  await choose(page);
  await goTo(page, 2);
  await writeAnswer(page, 'O óleo fica em cima');
  await seen(page.getByTestId('submit-btn')).tap();
  await page.getByText('Atividade entregue').waitFor();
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
