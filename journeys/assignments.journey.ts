/*
 * Checks that a written assignment can't be handed in empty or without a network, and that the
 * text survives the failed attempt. `openAssignment` brings a new device to the cover; the test
 * calls it a second time to read the answer back from the school. One school serves both screen
 * sizes, so each size has its own student.
 */
import { after, before, type TestContext, test } from 'node:test';
import type { Page } from 'playwright-core';
import { begin, openCover, writeAnswer } from './activitySteps';
import { press, seen, signIn } from './steps';
import { newDevice, openSchool, tablet } from './support';

let school: Awaited<ReturnType<typeof openSchool>>;
before(async () => {
  school = await openSchool();
});
// An arrow function is needed here, as `school` has no value until the hook above has run.
after(() => school.close());

const phone = { width: 360, height: 740 };
/**
 * The inner function runs inside the page and can't reach variables of the test, so `kind` is
 * handed over as an argument.
 */
const setNetwork = (page: Page, kind: 'none' | 'wifi') => page.evaluate((now) => window.device.network(now), kind);

/** The cover of an assignment, on a device that knows nothing yet. */
async function openAssignment(t: TestContext, username: string, viewport: typeof phone) {
  const device = await newDevice(viewport);
  t.after(device.close);
  const { page } = device;
  await page.goto(school.address);
  await signIn(page, username);
  await openCover(page, 'Uma fonte que fala');
  return device;
}

for (const [name, username, viewport] of [
  ['phone', 'lia', phone],
  ['tablet', 'yara', tablet],
] as const) {
  test(`on a ${name} a student does an assignment, and hands it in once the line is back`, async (t) => {
    const { page } = await openAssignment(t, username, viewport);
    await begin(page);
    // Nothing is written yet, so the press must bring a message instead of the hand-in.
    await seen(page.getByTestId('submit-btn')).tap();
    await page.getByText('Responda a atividade antes de entregar').waitFor();
    await writeAnswer(page, 'Havia uma sala só');

    // The line goes down after the answer is typed, and only the hand-in meets the failure.
    await setNetwork(page, 'none');
    await seen(page.getByTestId('exit-btn')).tap();
    // The button above the exercises has the same name.
    await page.locator('[aria-modal=true]').getByRole('button', { name: 'Entregar', exact: true }).tap();
    await page.getByText('Não é possível entregar o trabalho sem conexão com a internet').waitFor();
    await setNetwork(page, 'wifi');
    // One press repeats the hand-in with the text already written; nothing is typed again.
    await press(page, 'Tentar novamente');
    await page.getByText('Trabalho entregue').waitFor();

    // Another device gets the answer from the school.
    const other = await openAssignment(t, username, viewport);
    await press(other.page, 'Editar');
    await other.page.getByText('Havia uma sala só').waitFor();
  });
}
