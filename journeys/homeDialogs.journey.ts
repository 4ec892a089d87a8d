import { type TestContext, test } from 'node:test';
import { openPage } from './accountSteps';
import { enlargeLetters } from './largeLetters';
import { device } from './place';
import { shows, signIn } from './steps';

/** Signs in on a small phone whose letters are large. */
async function openHome(t: TestContext, { username = 'lia', query = '', lowestVersion = '1.0.0', hasUpdate = false }) {
  // The app asks for the lowest version as soon as it starts.
  await device.context.route(/app-version/, (route) => route.fulfill({ json: { mandatory_version: lowestVersion } }));
  const { page, school } = await openPage(t, query);
  await page.setViewportSize({ width: 360, height: 640 });
  await enlargeLetters(page, 1.5);
  await page.evaluate((is) => {
    window.device.update = is;
  }, hasUpdate);
  await signIn(page, username);
  return { page, school, button: (name: string) => page.getByRole('button', { name, exact: true }) };
}

test('with large letters the dialog of an old app leads to the store', async (t) => {
  const { page, button } = await openHome(t, { lowestVersion: '99.0.0' });
  await button('ATUALIZAR MEU APP').tap();
  await page.waitForFunction(() => window.device.opened.length > 0);
});

test('with large letters the dialog of a newer app can be put off', async (t) => {
  const { page, button } = await openHome(t, { hasUpdate: true });
  await button('ATUALIZAR MEU APP').tap();
  await page.waitForFunction(() => window.device.opened.length > 0);
  await button('AGORA NÃO').tap();
  await page.locator('[aria-modal=true]').waitFor({ state: 'detached' });
});

test('with large letters the dialog of an expired session leads to the login', async (t) => {
  const { page, button } = await openHome(t, {});
  await page.route(/\/platform\//, (route) => route.fulfill({ status: 401, json: {} }));
  await page.evaluate(() => window.store.load('subjectsResource', {}).catch(() => undefined));
  await button('FAZER LOGOUT').tap();
  await shows(page, 'Login');
});

test('with large letters a coordinator who teaches gets past the dialog of the web version', async (t) => {
  const { page, button } = await openHome(t, { username: 'jussara', query: '?chromebook' });
  await button('ACESSAR NA WEB COMO PROFESSOR(A)').tap();
  await page.waitForFunction(() => window.device.opened.length > 0);
  await button('IR PARA VISÃO DE COORDENADOR(A)').tap();
  await page.locator('[aria-modal=true]').waitFor({ state: 'detached' });
});
