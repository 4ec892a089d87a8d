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
      // A title or a placeholder does what the area around it does.
      const isTitle = control.matches('[dir=auto]') && control.parentElement?.closest('[tabindex]');
      if (!width || !height || isText || isTitle) return [];
      const hits = [-21, 21].filter((away) => {
        const touched = document.elementFromPoint(left + width / 2, top + height / 2 + away);
        return touched && control.contains(touched);
      });
      const name = control.getAttribute('aria-label') ?? control.textContent;
      return hits.length === 2 ? [] : [`${name}: ${Math.round(height)} high`];
    }),
  );

/** The controls that lose touches to what lies above or below: its own reach beyond where it is drawn. */
export const findTakenTouches = (page: Page) =>
  page.evaluate(() => {
    const pressed = ':is(button, a, input, textarea, [role], [tabindex="0"])';
    const nameOf = (control: Element) => control.getAttribute('aria-label') ?? control.textContent;
    return [...document.querySelectorAll(pressed)].flatMap((control) => {
      control.scrollIntoView({ block: 'center' });
      const { left, top, width, height } = control.getBoundingClientRect();
      const at = (x: number, y: number) => document.elementFromPoint(left + width * x, top + y);
      if (!width || !height || !control.contains(at(0.5, height / 2))) return [];
      return [0.1, 0.5, 0.9].flatMap((x) =>
        [1, height - 1].flatMap((y) => {
          const taker = at(x, y)?.closest(pressed);
          if (!taker || control.contains(taker) || taker.contains(control)) return [];
          const drawn = taker.getBoundingClientRect();
          const isOver = top + y >= drawn.top && top + y <= drawn.bottom;
          // A button at the end of a field stands on it, not above or below.
          const isOnIt = drawn.top >= top && drawn.bottom <= top + height;
          return isOver || isOnIt ? [] : [`${nameOf(taker)} takes from ${nameOf(control)}`];
        }),
      );
    });
  });
