/*
 * Tests the watch over what outside services are told. The first test leaks on purpose and expects
 * closing the device to reject with exactly the leaked texts. The second hands in a file as a
 * student does, and closing its device then fails the test if something leaked. Both use one
 * school, but a device of their own.
 */
import assert from 'node:assert/strict';
import { after, before, test } from 'node:test';
import { driveId } from '../school/content/ids';
import { openCover } from './activitySteps';
import { press, seen, signIn } from './steps';
import { newDevice, openSchool } from './support';
import { write } from './touch';

let school: Awaited<ReturnType<typeof openSchool>>;
before(async () => {
  school = await openSchool();
});
after(() => school.close());

test('a journey fails once an outside service hears a name, what was typed, or what opens something', async () => {
  const { page, close } = await newDevice();
  await page.goto(school.address);
  const field = page.getByTestId('username-input');
  await write(field, 'Tenho medo de ir para a escola');
  await write(field, 'Socorro');
  // Goes through the page's own `told` list, whose `push` is listened to.
  const tell = (text: string) =>
    page.evaluate((told) => void window.device.told.push({ service: 'test', call: 'track', args: [told] }), text);
  // 'socorros' differs from the typed word in its first letter's case and by its ending, so it
  // isn't a match.
  const harmless = ['Lista de exercícios', 'socorros', 'https://beira-rio.example'];
  // The first holds just the start of a long typed text in full: its first 20 characters, 'Tenho
  // medo de ir par', are what is looked for.
  const secrets = [
    'Comentário: Tenho medo de ir para a escola',
    'Ela escreveu "Socorro"',
    `drive/v3/files/${driveId('Diário.pdf')}/permissions`,
    'beira-rio.example/ao-vivo/9',
    'NOVO6',
  ];
  for (const text of [...harmless, ...secrets]) await tell(text);
  // Calls from before the reload must stay in the list, and the one after it must be heard as
  // well.
  await page.reload();
  await tell('lia@beira-rio.example');
  await assert.rejects(close(), ({ actual }: assert.AssertionError) => {
    const told = (actual as string[]).map((call) => JSON.parse(call).args[0]);
    assert.deepEqual(told, [...secrets, 'lia@beira-rio.example']);
    // `assert.rejects` accepts the error only if this function returns true.
    return true;
  });
});

test('no outside service hears the id of a file that a student hands in, also when the school refuses it first', async (t) => {
  const { page, close } = await newDevice();
  t.after(close);
  await page.goto(school.address);
  await signIn(page, 'lia');
  await openCover(page, 'Linha do tempo da família');
  await press(page, 'Responder');
  // The wait starts before the tap, or the new window could open unnoticed.
  const [consent] = await Promise.all([
    page.context().waitForEvent('page'),
    page.getByText('Responda com arquivos do Drive').tap(),
  ]);
  await Promise.all([consent.waitForEvent('close'), consent.getByText('Permitir').tap()]);
  await page.getByRole('checkbox', { name: 'A água.pdf' }).tap();
  await press(page, 'Adicionar');

  // Fails one request, so the second sending gets through.
  school.control.fault({ kind: 'fail', status: 500, path: '/answers', method: 'POST', times: 1 });
  await seen(page.getByTestId('submit-btn')).tap();
  await press(page, 'Permitir');
  await press(page, 'Enviar novamente');
  await page.getByText('Trabalho entregue').waitFor();
  // Proves that the id really was sent to the school. Otherwise silence towards the services would
  // prove nothing.
  assert.ok(JSON.stringify(school.state.answers).includes(driveId('A água.pdf')));
});
