import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { showKeyboard } from './keyboard';
import { openKit } from './kitPage';
import { phone, tablet } from './support';
import { pass } from './touch';

/** Waits until the last line of a field, and the button below it, stand still above the keyboard. */
async function seeLineAndButton(page: Page, name: string, when: string) {
  const look = () =>
    page.evaluate((field) => {
      const input = document.querySelector(`[data-testid="input-${field}"]`)?.getBoundingClientRect();
      const area = document.querySelector(`[data-testid="area-${field}"]`)?.getBoundingClientRect();
      const [top = Number.NaN, bottom = Number.NaN] = [input && input.bottom - 25, area && area.bottom - 16];
      return { top, bottom, end: innerHeight - window.device.keyboardHeight };
    }, name);
  for (let last = ''; ; ) {
    const seen = await look();
    if (seen.top >= 0 && seen.bottom <= seen.end) return;
    const now = JSON.stringify(seen);
    assert.notEqual(now, last, `${name}, ${when}: hidden`);
    last = now;
    await pass(page, 400);
  }
}

for (const [size, sideways] of [
  [phone, 200],
  [tablet, 336],
] as const) {
  for (const name of ['rodapé', 'página', 'folha']) {
    test(`the line and its button stay above the keyboard: ${name}, ${size.width} wide`, async () => {
      const page = await openKit({ kit: 'typing' });
      await page.setViewportSize(size);
      if (name === 'folha') await page.getByText('Abrir a folha').tap();
      await page.getByText(`Editar: ${name}`).tap();
      const input = page.getByTestId(`input-${name}`);
      await input.waitFor();
      await showKeyboard(page, 336);
      await seeLineAndButton(page, name, 'keyboard');
      for (let line = 1; line <= 10; line += 1) await input.pressSequentially(`linha ${line}\n`);
      await seeLineAndButton(page, name, 'ten more lines');
      await page.setViewportSize({ width: size.height, height: size.width });
      await showKeyboard(page, sideways);
      await seeLineAndButton(page, name, 'turned');
      assert.match(await input.inputValue(), /^linha 1\n.*linha 10\n$/s);
    });
  }
}

test('the button under a field ends the editing by finger and by mouse', async () => {
  const page = await openKit({ kit: 'typing' });
  await page.setViewportSize(phone);
  for (const press of ['tap', 'click'] as const) {
    await page.getByText('Editar: página')[press]();
    await page.getByTestId('input-página').pressSequentially(press);
    await page.getByText('OK: página')[press]();
    await page.getByText('Editar: página').waitFor();
    await page.waitForTimeout(100);
    assert.equal(await page.getByTestId('input-página').count(), 0);
  }
  await page.getByText('tapclick').waitFor();
});
