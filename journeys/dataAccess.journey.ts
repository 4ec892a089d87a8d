import assert from 'node:assert/strict';
import { subscribe } from 'node:diagnostics_channel';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { device, school } from './place';
import { holdBack, settle, signIn, told } from './steps';

const hour = 3_600_000;
/** The list of syllabi, and one of the resources that its gate waits for. */
const list = (page: Page) => page.getByText('Ciências 6º ano');
const summaries = '/summaries-for-me';

/** Closes the app, once the device holds all that the app has. */
async function leave(page: Page) {
  await settle(page);
  await page.goto('about:blank');
}

test('a slow school gives a spinner, a failing one a retry, an unreadable one the error view and a report', async () => {
  const { page } = device;
  school.control.fault({ path: summaries, kind: 'fail', status: 200, body: { odd: true }, times: 1 });
  await signIn(page, 'rosa');
  await page.getByText('Aconteceu um erro inesperado').waitFor();
  assert.equal((await told(page, 'crashReports', 'exception')).length, 1);

  school.control.fault({ path: summaries, kind: 'fail', status: 500, times: 1 });
  await page.reload();
  await page.getByTestId('retry-btn').waitFor();
  const letThrough = await holdBack(page, /\/summaries-for-me/);
  await page.getByTestId('retry-btn').tap();
  await page.getByLabel('Carregando').waitFor();
  letThrough();
  await list(page).waitFor();
  assert.deepEqual(await told(page, 'crashReports', 'exception'), []);
  await leave(page);
});

test('a refresh that fails leaves the list, is told once, and does not begin again by itself', async () => {
  const { page } = device;
  await page.clock.install({ time: Date.now() + 2 * hour });
  school.control.clear();
  school.control.fault({ path: summaries, kind: 'fail', status: 500 });
  await page.goto(school.address);
  await page.getByText('Erro ao atualizar os dados.').waitFor();
  await list(page).waitFor();
  await page.waitForTimeout(500);
  const crumbs = await told(page, 'crashReports', 'breadcrumb');
  const notices = crumbs.filter(([crumb]) => (crumb as { message: string }).message === 'TRIGGER_NOTIFICATION');
  assert.deepEqual([notices.length, school.control.received(summaries).length], [1, 1]);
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
  const attempts = () => school.control.received(search).filter(({ address }) => address.endsWith(search)).length;
  school.control.clear();
  school.control.fault({ path: search, kind: 'never answer' });
  await page.getByTestId('home-tab-students').tap();
  while (attempts() === 0) await page.waitForTimeout(50);
  await page.clock.fastForward(30_000);
  await abandoned;
  await page.getByTestId('retry-btn').waitFor();
  assert.equal(attempts(), 1);
  school.control.clear();
  await page.getByTestId('retry-btn').tap();
  await page.getByText('VER A TURMA').first().waitFor();
  await leave(page);
});

test('an app killed in the middle of its fetches does them all again', async () => {
  const { context, page } = device;
  const isFetching = () => /"status":"(pending|refreshing)"/.test(JSON.stringify(window.store.getState()));
  await page.clock.fastForward(25 * hour);
  school.control.fault({ path: '/platform/s', kind: 'never answer' });
  await page.goto(school.address);
  await page.waitForFunction(() => window.store?.getState().syllabiResource.status === 'refreshing');
  await page.waitForTimeout(1500);
  assert.ok(await page.evaluate(isFetching));

  const died = page.waitForEvent('crash');
  const debug = await context.newCDPSession(page);
  debug.send('Page.crash').catch(() => undefined);
  await died;
  school.control.clear();
  const next = await context.newPage();
  await page.close();
  device.page = next;
  await next.goto(school.address);
  await list(next).waitFor();
  await next.getByTestId('home-tab-students').tap();
  await next.getByText('VER A TURMA').first().waitFor();
  await settle(next);
});

test('phones send no token in an address, a browser page sends it with the rest in order', async () => {
  const { page } = device;
  const readAddresses = async (os: string) => {
    await page.clock.fastForward(25 * hour);
    school.control.clear();
    await page.goto(`${school.address}?os=${os}`);
    await list(page).waitFor();
    await page.getByTestId('home-tab-students').tap();
    await page.getByText('VER A TURMA').first().waitFor();
    await settle(page);
    return school.control.received('/platform/').filter(({ method }) => method === 'GET');
  };
  const hasToken = ({ address }: { address: string }) => address.includes('_token');
  for (const os of ['android', 'ios']) {
    const sent = await readAddresses(os);
    assert.ok(sent.length > 5);
    assert.deepEqual(sent.filter(hasToken), []);
  }
  const sent = (await readAddresses('web')).filter(hasToken);
  assert.ok(sent.length > 5);
  for (const { address } of sent) {
    assert.match(address, /[?&]_token=[^&]+&_platform=web&_app_ver=\d+\.\d+\.\d+&_active_role=null$/);
  }
});
