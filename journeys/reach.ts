import type { Page } from 'playwright-core';

interface Node {
  ignored: boolean;
  role?: { value: string };
  name?: { value: string };
  backendDOMNodeId?: number;
}

/** Icons are letters of fonts, and say nothing. */
const glyphs = /[\uE000-\uF8FF\u{F0000}-\u{10FFFF}\s]/gu;
const named = [
  'button',
  'link',
  'textbox',
  'searchbox',
  'checkbox',
  'switch',
  'tab',
  'menuitem',
  'image',
  'img',
  'slider',
];

/** The buttons, fields and pictures that a screen reader finds without a name, by what stands around them. */
export async function findNameless(page: Page) {
  const browser = await page.context().newCDPSession(page);
  const { nodes } = (await browser.send('Accessibility.getFullAXTree')) as { nodes: Node[] };
  const nameless = nodes.filter(
    ({ ignored, role, name }) => !ignored && named.includes(role?.value ?? '') && !name?.value.replace(glyphs, ''),
  );
  const found: string[] = [];
  for (const { backendDOMNodeId, role } of nameless) {
    const { object } = await browser.send('DOM.resolveNode', { backendNodeId: backendDOMNodeId });
    const { result } = await browser.send('Runtime.callFunctionOn', {
      objectId: object.objectId,
      returnByValue: true,
      functionDeclaration: `function () {
        const piece = this.closest('[data-testid^=piece-]')?.dataset.testid ?? '';
        return piece + ' ' + this.outerHTML.slice(0, 160);
      }`,
    });
    found.push(`${role?.value}: ${result.value}`);
  }
  await browser.detach();
  return found;
}

/** The controls that a finger of 44 points misses: 21 above or below the middle, something else is touched. */
export const findSmallTargets = (page: Page) =>
  page.evaluate(() =>
    [
      ...document.querySelectorAll(
        ':is(button, [role=button], [role=link], [role=checkbox]):not([aria-disabled=true])',
      ),
    ].flatMap((control) => {
      control.scrollIntoView({ block: 'center' });
      const { left, top, width, height } = control.getBoundingClientRect();
      const isText = getComputedStyle(control).display === 'inline';
      if (!width || !height || isText) return [];
      const hits = [-21, 21].filter((away) => {
        const touched = document.elementFromPoint(left + width / 2, top + height / 2 + away);
        return touched && control.contains(touched);
      });
      const name = control.getAttribute('aria-label') ?? control.textContent;
      return hits.length === 2 ? [] : [`${name}: ${Math.round(height)} high`];
    }),
  );
