import assert from 'node:assert/strict';
import { before, test } from 'node:test';
import { asPerson } from './asPerson';
import { device, opened, school } from './place';
import { openTab, press, seen, shows, signIn } from './steps';
import { pass, write } from './touch';

before(async () => {
  await opened;
  await signIn(device.page, 'caio');
});

const openNotice = (url: string) =>
  device.page.evaluate((to) => window.device.openPush({ id: 'n1', body: '', data: { url: to } }), url);
const back = () => device.page.evaluate(() => window.device.back());

test('a notice opens over a half-written answer, and the way back leads to the text', async () => {
  const { page } = device;
  await openTab(page, 'profile');
  await press(page, 'Formação continuada');
  await page.getByText('Uma horta eletiva').last().tap();
  await page.getByText('Responder questões').last().tap();
  await page.getByText('Adicionar resposta...').last().tap();
  const field = seen(page.getByLabel('Sua resposta'));
  await write(field, 'Uma horta na laje');

  const person = await asPerson(school.address, 'caio');
  const report = await person.giveAnew('O ciclo da água', {});
  await openNotice(`/homeworks/${report}/report`);
  await shows(page, 'ActivityReport');
  await pass(page, 500);
  await back();
  await shows(page, 'PublicAnswerForm');
  assert.equal(await field.inputValue(), 'Uma horta na laje');

  // A notice that leads to the home alone leaves the form open.
  await openNotice('/homeworks');
  await pass(page, 500);
  assert.equal(await field.inputValue(), 'Uma horta na laje');
  await back();
  await page.getByText(/Você irá perder os dados editados/).waitFor();
  await page.evaluate(() => window.device.press('Sair'));
  await field.waitFor({ state: 'detached' });
});

test('a notice closes the question of a form, and leads back to the form', async () => {
  const { page } = device;
  await page.evaluate(() => window.app.navigator.popTo('Home'));
  await openTab(page, 'profile');
  await press(page, 'Editar perfil');
  const name = seen(page.getByTestId('name-input'));
  await write(name, 'Caio Novo Nome');
  // "Próximo" on the keyboard leads to the next field.
  await name.press('Enter');
  await page.waitForFunction(() => document.activeElement?.getAttribute('aria-label') === 'E-mail');
  await press(page, 'Salvar');
  const question = page.getByText('Confirmar alterações?');
  await question.waitFor();
  await openNotice('/homeworks/none/report');
  await question.waitFor({ state: 'detached' });
  await shows(page, 'ActivityReport');
  await pass(page, 500);
  await back();
  await shows(page, 'ProfileEditor');
  assert.equal(await name.inputValue(), 'Caio Novo Nome');
  await back();
  await shows(page, 'Home');
});
