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

/** What it reads twice in a row: whatever moved, or was still being measured, has come to rest. */
export async function atRest<Value>(page: Page, read: () => Promise<Value>): Promise<Value> {
  for (let before = await read(); ; ) {
    await pass(page, 100);
    const now = await read();
    if (JSON.stringify(now) === JSON.stringify(before)) return now;
    before = now;
  }
}

/** A screen that has just come lets no finger through to it, and the whole touch goes with its beginning. */
export const takesTouches = (page: Page) => page.getByTestId('touch-shield').first().waitFor({ state: 'detached' });

/**
 * Fingers, each by a number of its own, for what `swipe` and `hold` don't do. In `steady` ones time goes on with their
 * moves alone, so a busy machine turns no flick into a drag; where the browser itself scrolls, it needs the real time.
 */
export async function newFingers(page: Page, { steady = false } = {}) {
  await takesTouches(page);
  const screen = await page.context().newCDPSession(page);
  const down = new Map<number, Point>();
  let seconds = 0;
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd' | 'touchCancel', fingers = [...down]) =>
    screen.send('Input.dispatchTouchEvent', {
      type,
      timestamp: steady ? seconds : undefined,
      touchPoints: fingers.map(([id, at]) => ({ id, ...at })),
    });
  return {
    async down(id: number, at: Point) {
      if (!down.size) seconds = Date.now() / 1000;
      down.set(id, at);
      await send('touchStart');
    },
    /** Each by so many points, in so many ms: slow ones end at rest, quick ones throw. */
    async move(by: Record<number, Partial<Point>>, ms = 160) {
      const from = new Map(down);
      const count = Math.max(1, Math.round(ms / frameMs));
      for (let step = 1; step <= count; step += 1) {
        for (const [id, { x = 0, y = 0 }] of Object.entries(by)) {
          const start = from.get(Number(id)) ?? { x: 0, y: 0 };
          down.set(Number(id), { x: start.x + (x * step) / count, y: start.y + (y * step) / count });
        }
        seconds += frameMs / 1000;
        await send('touchMove');
        await page.waitForTimeout(frameMs);
      }
    },
    /** After so many ms in its place. */
    async up(id: number, ms = 0) {
      seconds += ms / 1000;
      if (ms) await page.waitForTimeout(ms);
      const lifted = [...down].filter(([one]) => one === id);
      down.delete(id);
      await send('touchEnd', lifted);
    },
    /** The system takes the touch away, as for a call. */
    async breakOff() {
      down.clear();
      await send('touchCancel');
    },
  };
}
export type Fingers = Awaited<ReturnType<typeof newFingers>>;

/** Where a finger touches it, once it stands still and what slid over it is gone. Some let touches through. */
async function middleOf(target: Locator): Promise<Point> {
  await target.scrollIntoViewIfNeeded();
  let before = '';
  for (let left = 20; ; left -= 1) {
    const box = await target.boundingBox();
    if (!box) throw new Error(`Nothing to touch: ${target}`);
    const middle = { x: box.x + box.width / 2, y: box.y + box.height / 2 };
    const isReached = await target.evaluate(
      (element, { x, y }) =>
        getComputedStyle(element).pointerEvents === 'none' || element.contains(document.elementFromPoint(x, y)),
      middle,
    );
    if (left === 0 || (isReached && before === JSON.stringify(box))) return middle;
    before = JSON.stringify(box);
    await pass(target.page(), 100);
  }
}

/** From the middle of what is touched: `{ x: -200 }` turns to the next page, `{ y: -200 }` scrolls down. */
export async function swipe(target: Locator, by: Partial<Point>, ms?: number) {
  const middle = await middleOf(target);
  const fingers = await newFingers(target.page());
  await fingers.down(1, middle);
  await fingers.move({ 1: by }, ms);
  await fingers.up(1);
}

/** Much longer than an app waits for: a busy machine hears of the finger late. */
export async function hold(target: Locator, ms = 1500) {
  const middle = await middleOf(target);
  const fingers = await newFingers(target.page());
  await fingers.down(1, middle);
  await fingers.up(1, ms);
}

/** Taps the field and types in place of what stands there. */
export async function write(field: Locator, text: string) {
  await field.tap();
  await field.press('ControlOrMeta+a');
  await field.pressSequentially(text);
}
