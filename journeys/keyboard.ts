import assert from 'node:assert/strict';
import type { Locator, Page } from 'playwright-core';
import { pass } from './touch';

/** The height is in points; 0 hides the keyboard. */
export const showKeyboard = (page: Page, height: number) =>
  page.evaluate((points) => window.device.keyboard(points), height);

/** Waits until an element stands whole above the keyboard. */
export async function seeAboveKeyboard(what: Locator, when: string) {
  let seen = { top: Number.NaN, bottom: Number.NaN, end: Number.NaN };
  for (let left = 100; left > 0; left -= 1) {
    seen = await what.evaluate((element) => {
      const { top, bottom } = element.getBoundingClientRect();
      return { top, bottom, end: innerHeight - window.device.keyboardHeight };
    });
    if (seen.top >= 0 && seen.bottom <= seen.end) return;
    await pass(what.page(), 100);
  }
  assert.fail(`${when}: hidden at ${JSON.stringify(seen)}`);
}
