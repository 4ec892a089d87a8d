/*
 * Follows the ways through the login: a browser with slow locks, a full round for each account,
 * and attempts that are refused. The first test has a school of its own, so its two tabs stay
 * apart from the app on the shared device. The second ends signed out, which the refusals count
 * on, since they start at the login.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Fault } from '../school/control';
import { device, school } from './place';
import { enter, signIn } from './steps';
import { openSchool } from './support';

test('a slow browser opens the app, and a second tab tells that it is open', async (t) => {
  const ownSchool = await openSchool();
  t.after(ownSchool.close);
  // Both tabs belong to one browser context, because only such tabs share their locks.
  const [page, secondTab] = [await device.context.newPage(), await device.context.newPage()];
  t.after(() => Promise.all([page.close(), secondTab.close()]));
  // Runs before the page's own scripts, so even the first request for a lock comes 1500 ms late.
  await page.addInitScript(() => {
    const { request } = LockManager.prototype;
    LockManager.prototype.request = async function (...args: unknown[]) {
      await new Promise((resolve) => setTimeout(resolve, 1500));
      // The browser's own method needs the lock manager as `this`, and would throw without it.
      return Reflect.apply(request, this, args);
    };
  });
  await page.goto(ownSchool.address);
  // The first tab has to be open before the second starts; otherwise either of them could be the
  // one that is turned away.
  await page.getByTestId('login-btn').waitFor();
  await secondTab.goto(ownSchool.address);
  await secondTab.getByText('O aplicativo já está aberto em outra aba deste navegador.').waitFor();
});

test('everyone signs in, stays signed in after a reload, and signs out', async () => {
  const { page } = device;
  assert.equal(school.accounts.length, 3);
  for (const { username, name } of school.accounts) {
    await signIn(page, username);
    await page.reload();
    await page.getByTestId('home-tab-profile').tap();
    await page.getByText(name).waitFor();
    await page.getByText('Colégio Beira-Rio').waitFor();
    await page.getByTestId('logout-btn').tap();
    await page.getByTestId('username-input').waitFor();
    // Shows that the sign-out was kept too, not only drawn.
    await page.reload();
    await page.getByTestId('username-input').waitFor();
  }
});

const refusals: [string, Fault | null, string][] = [
  ['a wrong password', null, 'Usuário/Senha inválidos.'],
  ['a stopped service', { path: '/identity/', kind: 'refuse connection' }, 'Problema de conexão com a internet.'],
  ['a service that never answers', { path: '/identity/', kind: 'never answer' }, 'Problema de conexão com a internet.'],
];
for (const [trouble, fault, message] of refusals) {
  test(`${trouble} is told at the login`, async () => {
    const { page } = device;
    // Installed before the page loads, so that the app's timers run on this clock.
    await page.clock.install();
    await page.goto(school.address);
    // Set after the page has loaded, so that the fault meets only what comes after the login is
    // shown.
    if (fault) school.control.fault(fault);
    await enter(page, 'lia', 'senha-errada');
    const told = page.getByText(message);
    // Half a minute passes at once, so that any answer would come too late.
    if (fault?.kind === 'never answer') while (!(await told.isVisible())) await page.clock.runFor(1000);
    else await told.waitFor();
    school.control.clear();
  });
}
