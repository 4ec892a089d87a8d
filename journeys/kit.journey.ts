import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Page } from 'playwright-core';
import { openKit, turnGroups } from './kitPage';
import { phone, tablet } from './support';
import { pass } from './touch';

/** Texts that reach over the edge of the screen. What scrolls sideways may. */
const findCutTexts = (page: Page) =>
  page.getByTestId('pieces').evaluate((pieces) => {
    const sideways = [...pieces.querySelectorAll('*')].filter((box) =>
      /auto|scroll/.test(getComputedStyle(box).overflowX),
    );
    return [...pieces.querySelectorAll('[dir=auto]')]
      .filter((text) => {
        const { left, right, width } = text.getBoundingClientRect();
        return width > 0 && (left < -1 || right > innerWidth + 1) && !sideways.some((box) => box.contains(text));
      })
      .map((text) => `${text.closest('[data-testid^=piece-]')?.getAttribute('data-testid')}: ${text.textContent}`);
  });

/** Texts that are still cut once the page has come to rest: sizes are measured first, and letters load. */
async function findWhatStaysCut(page: Page) {
  for (let left = 20; left > 0 && (await findCutTexts(page)).length; left -= 1) await pass(page, 100);
  return findCutTexts(page);
}

for (const os of ['android', 'ios'] as const) {
  for (const [name, size] of Object.entries({ phone, tablet })) {
    test(`every piece of the kit fits on a ${name} as ${os}, with small and with large letters`, async () => {
      for (const scale of [0, 1, 2]) {
        const page = await openKit({ os, scale });
        await page.setViewportSize(size);
        for await (const tab of turnGroups(page)) {
          assert.deepEqual(await findWhatStaysCut(page), [], `${await tab.textContent()}, letters ${scale}`);
        }
      }
    });
  }
}

test('a text looks the same inside a button and outside', async () => {
  const page = await openKit({});
  for await (const tab of turnGroups(page)) {
    const changed = await page.getByTestId('pieces').evaluate((pieces) =>
      [...pieces.querySelectorAll('div[dir=auto]')]
        .filter((text) => {
          const looks = ['div', 'button'].map((tag) => {
            const holder = pieces.appendChild(document.createElement(tag));
            const copy = holder.appendChild(text.cloneNode()) as Element;
            const { textAlign, font, color, letterSpacing, textIndent, whiteSpace } = getComputedStyle(copy);
            holder.remove();
            return [textAlign, font, color, letterSpacing, textIndent, whiteSpace].join();
          });
          return looks[0] !== looks[1];
        })
        .map((text) => text.textContent),
    );
    assert.deepEqual(changed, [], `${await tab.textContent()}`);
  }
});
