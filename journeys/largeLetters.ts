import type { Page } from 'playwright-core';

/** As a phone draws for people who have asked it for larger letters. What comes later is drawn so too. */
export const enlargeLetters = (page: Page, factor: number) =>
  page.evaluate((by) => {
    new MutationObserver(() => {
      for (const text of document.querySelectorAll<HTMLElement>('[dir=auto]:not([data-enlarged])')) {
        const { fontSize, lineHeight } = getComputedStyle(text);
        text.dataset.enlarged = '';
        text.style.fontSize = `${Number.parseFloat(fontSize) * by}px`;
        if (lineHeight !== 'normal') text.style.lineHeight = `${Number.parseFloat(lineHeight) * by}px`;
      }
    }).observe(document.body, { childList: true, subtree: true });
    document.body.append(document.createElement('i'));
  }, factor);
