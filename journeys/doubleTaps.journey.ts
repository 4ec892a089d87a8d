import assert from 'node:assert/strict';
import { test } from 'node:test';
import { device } from './place';
import { signIn } from './steps';

const steps = () =>
  window.device.told.filter(
    ({ call, args: [crumb] }) => call === 'breadcrumb' && (crumb as { category?: string }).category === 'navigation',
  ).length;

test('two quick taps open or close one screen', async () => {
  const { page } = device;
  await signIn(page, 'lia');
  await page.getByText('Perfil').click();
  await page.evaluate(() => {
    for (const screen of ['ProfileEditor', 'ProfileCredits', 'ProfileCredits'] as const) {
      window.app.navigator.push({ screen, props: { depth: Math.random() } });
    }
  });
  await page.waitForTimeout(500);
  const before = await page.evaluate(steps);
  const back = page.getByRole('button', { name: /voltar/i }).last();
  const box = await back.boundingBox();
  assert.ok(box);
  for (const pause of [120, 0]) {
    await page.mouse.click(box.x + box.width / 2, box.y + box.height / 2);
    await page.waitForTimeout(pause);
  }
  await page.waitForTimeout(600);
  assert.equal((await page.evaluate(steps)) - before, 1);
});
