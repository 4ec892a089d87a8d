import { after } from 'node:test';
import type { Page } from 'playwright-core';
import { newDevice, openSchool } from './support';

interface Kit {
  /** A piece that needs the whole screen, by its row in `wholeScreens`. */
  kit?: string;
  /** The tab's place, from 0. */
  group?: number;
  /** The size of the letters, from 0. */
  scale?: number;
  os?: 'android' | 'ios';
  segment?: 'initial' | 'final';
  /** Any value for a phone with a notch. */
  notch?: string;
  /** Who reads the sample books. */
  as?: string;
}

/**
 * The kit is a development build. Without a connection to its development server it would reload the page with each
 * file that it fetches, so that connection is pretended.
 */
async function newKitDevice() {
  const device = await newDevice();
  await device.page.routeWebSocket(/\/(hot|message)$/, () => {});
  return device;
}

const place = Promise.all([openSchool(process.env.KIT_FOLDER ?? 'build/kit'), newKitDevice()]);

after(async () => {
  const [school, device] = await place;
  await device.close();
  await school.close();
});

/** The kit in a browser: every piece of the app by itself, without a school. */
export async function openKit({ kit = '', ...asked }: Kit) {
  const [school, { page }] = await place;
  const query = new URLSearchParams({ kit });
  for (const [name, value] of Object.entries(asked)) query.set(name, String(value));
  await page.goto(`${school.address}/?${query}`);
  await page.locator('#root > *').first().waitFor();
  return page;
}

/** Shows one group of pieces after the other, and gives the tab of each once the group before has gone. */
export async function* turnGroups(page: Page) {
  const tabs = page.getByTestId(/^tab-selector-/);
  await tabs.first().waitFor();
  for (const tab of await tabs.all()) {
    await tab.tap();
    await tab.and(page.locator('[aria-selected=true]')).waitFor();
    yield tab;
  }
}
