import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Locator } from 'playwright-core';
import { openKit } from './kitPage';
import { phone } from './support';

/** Waits until it stands whole between the header and the keyboard. */
async function seeAboveKeyboard(what: Locator, when: string) {
  let seen = { top: Number.NaN, bottom: Number.NaN, end: Number.NaN };
  for (let left = 20; left > 0; left -= 1) {
    seen = await what.evaluate((element) => {
      const { top, bottom } = element.getBoundingClientRect();
      return { top, bottom, end: innerHeight - window.device.keyboardHeight };
    });
    if (seen.top >= 0 && seen.bottom <= seen.end) return;
    await new Promise((resolve) => setTimeout(resolve, 100));
  }
  assert.fail(`${when}: hidden at ${JSON.stringify(seen)}`);
}

test('a teacher comments and grades above the keyboard, by finger and by mouse', async () => {
  const page = await openKit({});
  await page.setViewportSize(phone);
  await page.getByText('CORREÇÃO').tap();
  const panels = page.getByTestId('piece-AnswerGrading');

  await panels.getByText('COMENTAR', { exact: true }).nth(2).tap();
  await page.evaluate(() => window.device.keyboard(344));
  const save = panels.getByText('SALVAR COMENTÁRIO');
  await seeAboveKeyboard(save, 'an empty comment');
  for (let line = 1; line <= 8; line += 1) await page.keyboard.type(`linha ${line}\n`);
  await seeAboveKeyboard(save, 'eight lines');
  await save.click();
  await panels.getByText('linha 8').waitFor();
  assert.equal(await page.locator('textarea').count(), 0);

  await panels.getByText('Outro...').first().tap();
  await page.keyboard.type('30');
  await seeAboveKeyboard(panels.getByText('Confirmar'), 'a grade of the teacher’s own');
  await panels.getByText('Confirmar').click();
  await panels.getByText('30%', { exact: true }).first().waitFor();
});
