import assert from 'node:assert/strict';
import { test } from 'node:test';
import { device } from './place';
import { told } from './steps';

test('going offline and back gives one notice and one event each', async () => {
  const { page, context } = device;
  await page.getByTestId('login-btn').waitFor();
  await context.setOffline(true);
  await page.getByText('Sem conexão com a internet').waitFor();
  await context.setOffline(false);
  await page.getByText('Conexão com a internet estabelecida').waitFor();
  const events = (await told(page, 'productAnalytics', 'track')).map(([name]) => name);
  assert.deepEqual(
    events.filter((name) => String(name).startsWith('Internet')),
    ['Internet ConnectionLost', 'Internet ConnectionRestored'],
  );
  await page.getByText('Sem conexão com a internet').waitFor({ state: 'detached' });
  await page.getByText('Conexão com a internet estabelecida').waitFor({ state: 'detached' });
  assert.deepEqual(await told(page, 'crashReports', 'exception'), []);
});
