import type { Locator, Page } from 'playwright-core';
import { seen } from './steps';

/** From the upper edge of the screen, once it stands still. */
export async function placeOf(target: Locator) {
  for (let before = Number.NaN; ; ) {
    const { y } = (await target.boundingBox()) ?? { y: Number.NaN };
    if (y === before) return y;
    before = y;
    await target.page().waitForTimeout(100);
  }
}

/** In the sheet over a list. */
export async function choose(page: Page, key: string) {
  await seen(page.getByTestId('list-options-header-button')).tap();
  await seen(page.getByTestId(`touchable-${key}`)).tap();
  await seen(page.getByTestId('confirm-btn')).tap();
  await page.getByTestId('confirm-btn').filter({ visible: true }).waitFor({ state: 'detached' });
}
