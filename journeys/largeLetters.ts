import type { Page } from 'playwright-core';

/** Draws all letters larger, as a phone does for people who ask for that. What comes later is drawn so, too. */
export const enlargeLetters = (page: Page, factor: number) =>
  page.evaluate((scale) => window.device.letters(scale), factor);
