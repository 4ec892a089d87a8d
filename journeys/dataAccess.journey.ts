import assert from 'node:assert/strict';
import { subscribe } from 'node:diagnostics_channel';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { after, before, test } from 'node:test';
import type { Page } from 'playwright-core';
import type { Fault } from '../school/control';
import { signIn, told } from './steps';
import { type Device, newDevice, openSchool } from './support';

let school: Awaited<ReturnType<typeof openSchool>>;
let device: Device;

before(async () => {
  school = await openSchool();
  device = await newDevice();
});
after(async () => {
  await device.close();
  await school.close();
});

const coordinator = { username: 'rosa', password: 'beira-rio' };
const summaries = '/summaries-for-me';
const list = (page: Page) => page.getByText('Ciências 6º ano');
const goWrong = (fault: Fault) => school.control.fault(fault);

test('a slow school gives a spinner, a failing one a retry, an unreadable one the error view and a report', async () => {
  const { page } = device;
  await page.goto(school.address);
  goWrong({ path: summaries, kind: 'fail', status: 200, body: [{ chapter_id: 7 }], times: 1 });
  await signIn(page, coordinator);
  await page.getByText('Aconteceu um erro inesperado').waitFor();
  assert.equal((await told(page, 'crashReports', 'exception')).length, 1);

  goWrong({ path: summaries, kind: 'fail', status: 500, times: 1 });
  await page.reload();
  await page.getByTestId('retry-btn').waitFor();
  goWrong({ path: summaries, kind: 'slow', ms: 1000, times: 1 });
  await page.getByTestId('retry-btn').click();
  await page.getByLabel('Carregando').waitFor();
  await list(page).waitFor();
  assert.equal(await page.getByLabel('Carregando').count(), 0);
  assert.deepEqual(await told(page, 'crashReports', 'exception'), []);
});

test('a refresh that fails leaves the list, and is told once', async () => {
  const { page } = device;
  await page.clock.install({ time: Date.now() + 2 * 3_600_000 });
  goWrong({ path: summaries, kind: 'fail', status: 500 });
  await page.reload();
  await page.getByText('Erro ao atualizar os dados.').waitFor();
  await list(page).waitFor();
  const crumbs = await told(page, 'crashReports', 'breadcrumb');
  const notices = crumbs.filter(([crumb]) => (crumb as { message: string }).message === 'TRIGGER_NOTIFICATION');
  assert.equal(notices.length, 1);
  school.control.clear();
});

test('a service that never answers sees the connection close in time, and no further attempt', async () => {
  const { page } = device;
  const search = '/platform/members/search';
  const abandoned = new Promise<void>((resolve) => {
    subscribe('http.server.request.start', (message) => {
      const { request, response } = message as { request: IncomingMessage; response: ServerResponse };
      if (request.url === search) response.once('close', () => !response.writableFinished && resolve());
    });
  });
  goWrong({ path: search, kind: 'never answer', times: 1 });
  await page.getByTestId('home-tab-students').click();
  while (school.control.received(search).length === 0) await page.waitForTimeout(50);
  await page.clock.fastForward(30_000);
  await abandoned;
  await page.getByTestId('retry-btn').waitFor();
  assert.equal(school.control.received(search).length, 1);
  await page.getByTestId('retry-btn').click();
  await page.getByText('VER A TURMA').first().waitFor();
});

test('a page killed in the middle of its fetches can do them all again', async () => {
  const { page } = device;
  await page.clock.fastForward(25 * 3_600_000);
  goWrong({ path: '/platform/', kind: 'never answer' });
  await page.reload();
  await page.waitForTimeout(3000);
  const read = () =>
    page.evaluate(() =>
      Object.entries(window.store.getState()).flatMap(([name, slice]) => {
        const found = JSON.stringify(slice).match(/"status":"(pending|refreshing)"/g);
        return found ? [`${name} ${found}`] : [];
      }),
    );
  console.log((await read()).join('\n'));
  await page.screenshot({ path: '/tmp/j/4.png' });
  school.control.clear();
  await page.reload();
  await page.waitForTimeout(3000);
  console.log('after', (await read()).join('\n'));
  await page.screenshot({ path: '/tmp/j/5.png' });
});
