import type { Page } from 'playwright-core';

/** As a phone draws for people who have asked it for larger letters. What comes later is drawn so too. */
export const enlargeLetters = (page: Page, factor: number) =>
  page.evaluate((scale) => window.device.letters(scale), factor);
