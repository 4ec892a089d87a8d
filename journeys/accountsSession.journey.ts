import assert from 'node:assert/strict';
import { describe, test } from 'node:test';
import type { Page } from 'playwright-core';
import { chooseClass, openPage, signUpByGuardian, signUpUntilName } from './accountSteps';
import { enter, press, settle, shows, signIn } from './steps';

describe('a page that is killed', () => {
  test('on the class step goes on there, and on the summary opens the home', async (t) => {
    const { page } = await openPage(t);
    await signUpByGuardian(page, 'NOVO6', 'raulzinho');
    await shows(page, 'AuthenticationStudentGroupStep');
    await page.reload();
    await chooseClass(page, '6º A');
    await shows(page, 'AuthenticationSummaryStep');
    await page.reload();
    await shows(page, 'Home');
  });

  for (const [moment, screen] of [
    ['before', 'AuthenticationStudentGroupStep'],
    ['after', 'Home'],
  ] as const) {
    test(`${moment} the school has answered the last step starts at ${screen}`, async (t) => {
      const { page, school } = await openPage(t);
      await signUpUntilName(page, 'NOVO8', 'verinha');
      await press(page, 'Continuar');
      const isLate = moment === 'before';
      if (isLate) school.control.fault({ path: 'finish-signup', kind: 'slow', ms: 5000 });
      const done = isLate ? page.waitForRequest(/finish-signup/) : page.waitForResponse(/finish-signup/);
      await chooseClass(page, '8º A');
      await done;
      if (!isLate) {
        // The app takes over the new session a moment after the reply.
        await page.waitForFunction(() => Object.keys(window.store.getState().openSignups).length === 0);
        await page.evaluate(() => window.store.save());
      }
      await page.reload();
      await shows(page, screen);
    });
  }
});

test('whom the school refuses at the last step reaches the home, and is asked again at the next start', async (t) => {
  const { page, school } = await openPage(t);
  await signUpUntilName(page, 'NOVO8', 'verinha');
  await press(page, 'Continuar');
  school.control.fault({ path: 'finish-signup', kind: 'fail', status: 422 });
  await chooseClass(page, '8º A');
  await press(page, 'Ir para a tela inicial do Orvana');
  await shows(page, 'Home');
  await page.getByTestId('home-tab-profile').waitFor();
  school.control.clear();
  await page.reload();
  await chooseClass(page, '8º A');
  await shows(page, 'Home');
});

describe('a link opened while signed out', () => {
  for (const [link, screen] of [
    ['tavrin://escola/chapter/c1', 'PreviewChapterVersionOverview'],
    ['https://outra.example/pagina', 'Home'],
    ['javascript:alert(1)', 'Home'],
    ['file:///etc/passwd', 'Home'],
    ['palavra', 'Home'],
    ['tavrin://google-auth?code=abc&state=xyz', 'Home'],
  ] as const) {
    test(`${link} leads to ${screen}`, async (t) => {
      const { page } = await openPage(t, `?link=${encodeURIComponent(link)}`);
      const hasAccount = page.getByText('Já tenho cadastro');
      await hasAccount.or(page.getByTestId('login-btn')).first().waitFor();
      if (await hasAccount.isVisible()) await hasAccount.tap();
      await signIn(page, 'lia');
      await shows(page, screen);
      await settle(page);
      assert.deepEqual(await page.evaluate(() => window.device.opened), []);
    });
  }
});

/** All that the device holds in readable form outside its protected store, and all that outside services were told. */
async function readTraces(page: Page) {
  return page.evaluate(async () => {
    window.device.state('background'); // the app saves now what it would have saved later
    await window.store.save();
    const texts = Object.entries(localStorage).filter(([key]) => !key.startsWith('credential.'));
    const traces = [JSON.stringify(texts), JSON.stringify(window.device.told)];
    const folders = [await navigator.storage.getDirectory()];
    // The app may replace a file or a folder at any moment: what takes its place is listed, too.
    for (const folder of folders) {
      try {
        for await (const entry of folder.values()) {
          if (entry.kind === 'directory') folders.push(entry);
          else traces.push(await entry.getFile().then((file) => file.text(), String));
        }
      } catch (error) {
        if (!(error instanceof DOMException && error.name === 'NotFoundError')) throw error;
      }
    }
    return traces.join();
  });
}

const findCredential = (page: Page) => page.evaluate(() => localStorage.getItem('credential.user'));

test('a new picture is there after a reload, and no secret lies about', async (t) => {
  const { page } = await openPage(t);
  await enter(page, 'lia', 'senha-errada');
  await page.getByText('Usuário/Senha inválidos.').waitFor();
  await signUpUntilName(page, 'NOVO8', 'verinha');
  await press(page, 'Continuar');
  await chooseClass(page, '8º A');
  await shows(page, 'Home');

  const picture = page.getByTestId('edit-picture-btn').locator('img');
  await press(page, 'Perfil');
  await page.getByTestId('edit-picture-btn').tap();
  await press(page, 'Tirar uma foto');
  await picture.waitFor();
  const address = await picture.getAttribute('src');
  await page.reload();
  await press(page, 'Perfil');
  await picture.waitFor();
  assert.equal(await picture.getAttribute('src'), address);

  const [, token = ''] = /"token":"Bearer ([^"]+)"/.exec((await findCredential(page)) ?? '') ?? [];
  assert.ok(token);
  const traces = await readTraces(page);
  assert.match(traces, /verinha@casa\.example/, 'nothing was read');
  const secrets = ['senha-errada', 'segredo-novo', 'NOVO8', token];
  assert.deepEqual(
    secrets.filter((secret) => traces.includes(secret)),
    [],
  );
  await page.getByTestId('logout-btn').tap();
  await shows(page, 'Login');
  assert.equal(await findCredential(page), null);
});
