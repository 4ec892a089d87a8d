import type { Locator, Page } from 'playwright-core';

interface Point {
  x: number;
  y: number;
}

const frameMs = 16;

/** So much time as the page itself knows it: while a busy machine gives it no turn, none passes. */
export const pass = (page: Page, ms: number) =>
  page.evaluate(async (time) => {
    for (let left = time; left > 0; left -= 50) await new Promise((resolve) => setTimeout(resolve, Math.min(left, 50)));
    for (let frames = 2; frames > 0; frames -= 1) await new Promise(requestAnimationFrame);
  }, ms);

/** One finger, for what `swipe` and `hold` don't do: a drag that stops halfway, or one during a movement. */
export async function newFinger(page: Page) {
  const screen = await page.context().newCDPSession(page);
  let at: Point = { x: 0, y: 0 };
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd') =>
    screen.send('Input.dispatchTouchEvent', { type, touchPoints: type === 'touchEnd' ? [] : [at] });
  return {
    async down(point: Point) {
      at = point;
      await send('touchStart');
    },
    /** By so many points, in so many ms: a slow one ends at rest, a quick one throws. */
    async move({ x = 0, y = 0 }: Partial<Point>, ms = 160) {
      const from = at;
      const count = Math.max(1, Math.round(ms / frameMs));
      for (let step = 1; step <= count; step += 1) {
        at = { x: from.x + (x * step) / count, y: from.y + (y * step) / count };
        await send('touchMove');
        await new Promise((resolve) => setTimeout(resolve, frameMs));
      }
    },
    async up() {
      await send('touchEnd');
      await screen.detach();
    },
  };
}

/** Where a finger touches it, once it stands still and what slid over it is gone: for some, like text, that never is. */
async function middleOf(target: Locator): Promise<Point> {
  await target.scrollIntoViewIfNeeded();
  let before = '';
  for (let left = 20; ; left -= 1) {
    const box = await target.boundingBox();
    if (!box) throw new Error(`Nothing to touch: ${target}`);
    const middle = { x: box.x + box.width / 2, y: box.y + box.height / 2 };
    const isReached = await target.evaluate(
      (element, { x, y }) => element.contains(document.elementFromPoint(x, y)),
      middle,
    );
    if (left === 0 || (isReached && before === JSON.stringify(box))) return middle;
    before = JSON.stringify(box);
    await target.page().waitForTimeout(100);
  }
}

/** From the middle of what is touched: `{ x: -200 }` turns to the next page, `{ y: -200 }` scrolls down. */
export async function swipe(target: Locator, by: Partial<Point>, ms?: number) {
  const finger = await newFinger(target.page());
  await finger.down(await middleOf(target));
  await finger.move(by, ms);
  await finger.up();
}

/** Much longer than an app waits for: a busy machine hears of the finger late. */
export async function hold(target: Locator, ms = 1500) {
  const finger = await newFinger(target.page());
  await finger.down(await middleOf(target));
  await target.page().waitForTimeout(ms);
  await finger.up();
}

/** Taps the field and types in place of what stands there. */
export async function write(field: Locator, text: string) {
  await field.tap();
  await field.press('ControlOrMeta+a');
  await field.pressSequentially(text);
}
