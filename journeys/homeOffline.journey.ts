import assert from 'node:assert/strict';
import { test } from 'node:test';
import { device, school } from './place';
import { closeAll, settle, signIn } from './steps';

test('the home opens from what is stored, and goes on by itself when the network is back', async () => {
  const { page } = device;
  await signIn(page, 'caio');
  await page.getByTestId('home-tab-correction').tap();
  await page.getByTestId('activity-card').first().waitFor();
  await settle(page);

  await page.goto(`${school.address}?network=none`);
  await page.getByTestId('home-tab-correction').tap();
  await page.getByText('Parece que você está sem internet').locator('visible=true').waitFor();
  await page.evaluate(() => window.device.network('wifi'));
  await page.getByTestId('activity-card').first().waitFor();

  await page.getByTestId('home-tab-profile').tap();
  await page.getByTestId('logout-btn').tap();
  await signIn(page, 'lia');
  await page.getByText('Continuar').first().waitFor();
  await settle(page);
  await page.goto(`${school.address}?network=none`);
  await page.getByText('Continuar').first().waitFor();
});

test('a link opened before the home opens once, over it', async () => {
  const { page } = device;
  const link = 'tavrin://escola/syllabus/s1/chapter/c1/version/2';
  await page.goto(`${school.address}?link=${encodeURIComponent(link)}`);
  await page.waitForFunction(() => window.app?.navigator.canPop());
  const open = await closeAll(page);
  assert.deepEqual(
    open.map((screen) => screen.split(' ')[0]),
    ['Home', 'ChapterOverview'],
  );
  await page.getByTestId('home-tab-studentWeek').waitFor();
});

test('a tab that another area draws opens for the first time after the page has lost its network', async () => {
  const { context, page } = device;
  await page.goto(school.address);
  await page.getByTestId('home-tab-profile').waitFor();
  // After the files of all screens the page fetches its fonts, some of which no screen has needed so far.
  await page.waitForFunction(() => [...document.fonts].every(({ status }) => status === 'loaded'));
  await context.setOffline(true);
  await page.getByTestId('home-tab-profile').tap();
  await page.getByTestId('logout-btn').waitFor();
  await context.setOffline(false);
});
