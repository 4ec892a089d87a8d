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

/** The controls that are too small for a finger: near their middle, it already touches nothing, or something else. */
export const findSmallTargets = (page: Page) =>
  page.evaluate(() => {
    const controls = ':is(button, [role=button], [role=link], [role=checkbox])';
    return [...document.querySelectorAll(`${controls}:not([aria-disabled=true])`)].flatMap((control) => {
      control.scrollIntoView({ block: 'center', inline: 'center' });
      const { left, top, width, height } = control.getBoundingClientRect();
      const isText = getComputedStyle(control).display === 'inline';
      // A title or a placeholder does what the area around it does.
      const isTitle = control.matches('[dir=auto]') && control.parentElement?.closest('[tabindex]');
      if (!width || !height || isText || isTitle) return [];
      const touch = (x: number, y: number) => document.elementFromPoint(left + width / 2 + x, top + height / 2 + y);
      const isHigh = [-21, 21].every((y) => control.contains(touch(0, y)));
      // To its sides another control, or the edge of the screen, may be nearer.
      const isWide = [-19, 19].every((x) => {
        const touched = touch(x, 0);
        return !touched || control.contains(touched) || touched.closest(`${controls}, input`);
      });
      const name = control.getAttribute('aria-label') ?? control.textContent;
      return isHigh && isWide ? [] : [`${name}: ${Math.round(width)} wide, ${Math.round(height)} high`];
    });
  });

/** The controls that lose touches to a neighbour, which reaches further than it is drawn. */
export const findTakenTouches = (page: Page) =>
  page.evaluate(() => {
    const pressed = ':is(button, a, input, textarea, [role], [tabindex="0"])';
    const nameOf = (control: Element) => control.getAttribute('aria-label') ?? control.textContent;
    const holds = (box: DOMRect, x: number, y: number) =>
      x >= box.left && x <= box.right && y >= box.top && y <= box.bottom;
    return [...document.querySelectorAll(pressed)].flatMap((control) => {
      control.scrollIntoView({ block: 'center', inline: 'center' });
      const box = control.getBoundingClientRect();
      const { left, top, right, bottom, width, height } = box;
      const middle = document.elementFromPoint(left + width / 2, top + height / 2);
      if (!width || !height || !control.contains(middle)) return [];
      const rows = [top + 1, bottom - 1].flatMap((y) => [0.1, 0.5, 0.9].map((x) => [left + width * x, y] as const));
      const sides = [left + 1, right - 1].map((x) => [x, top + height / 2] as const);
      return [...rows, ...sides].flatMap(([x, y]) => {
        const taker = document.elementFromPoint(x, y)?.closest(pressed);
        if (!taker || control.contains(taker) || taker.contains(control)) return [];
        const drawn = taker.getBoundingClientRect();
        // A button at the end of a field stands on it, not beside it.
        const isOnIt = holds(box, drawn.left, drawn.top) && holds(box, drawn.right, drawn.bottom);
        return holds(drawn, x, y) || isOnIt ? [] : [`${nameOf(taker)} takes from ${nameOf(control)}`];
      });
    });
  });

/** For `evaluate`: the words on controls that no screen reader says, since it says the control's own name instead. */
export const findUnheard = (page: Element) =>
  [...page.querySelectorAll(':is(button, [role], [tabindex="0"])[aria-label]')].flatMap((control) => {
    const name = control.getAttribute('aria-label') ?? '';
    const seen = [...control.querySelectorAll('[dir=auto]')].map((text) => text.textContent ?? '').join(' ');
    return [...new Set(seen.match(/[\p{L}\d]+/gu))].filter((word) => !name.includes(word));
  });
