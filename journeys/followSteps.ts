import type { Locator, Page } from 'playwright-core';
import { seen } from './steps';
import { atRest } from './touch';

/** How far the target is from the upper edge of the screen, once it stands still. */
export async function placeOf(target: Locator) {
  await target.waitFor();
  return atRest(target.page(), async () => (await target.boundingBox())?.y);
}

/** Chooses an option in the sheet over a list. */
export async function choose(page: Page, key: string) {
  await seen(page.getByTestId('list-options-header-button')).tap();
  await seen(page.getByTestId(`touchable-${key}`)).tap();
  await seen(page.getByTestId('confirm-btn')).tap();
  await page.getByTestId('confirm-btn').filter({ visible: true }).waitFor({ state: 'detached' });
}
