import type { Locator, Page } from 'playwright-core';

interface Point {
  x: number;
  y: number;
}

const frameMs = 16;

/** Waits so long in the page's own time: while a busy machine gives the page no turn, none passes. */
export const pass = (page: Page, ms: number) =>
  page.evaluate(async (time) => {
    for (let left = time; left > 0; left -= 50) await new Promise((resolve) => setTimeout(resolve, Math.min(left, 50)));
    for (let frames = 2; frames > 0; frames -= 1) await new Promise(requestAnimationFrame);
  }, ms);

/** Reads until the same value comes twice in a row: what moved, or was still being measured, has come to rest. */
export async function atRest<Value>(page: Page, read: () => Promise<Value>): Promise<Value> {
  for (let before = await read(); ; ) {
    await pass(page, 100);
    const now = await read();
    if (JSON.stringify(now) === JSON.stringify(before)) return now;
    before = now;
  }
}

/** Waits until the screen takes touches. One that has just come ignores each touch that begins too early. */
export const takesTouches = (page: Page) => page.getByTestId('touch-shield').first().waitFor({ state: 'detached' });

/**
 * Fingers, each with a number of its own, for gestures beyond `swipe` and `hold`. If `steady`, the times of their
 * touches are computed from the moves, so that a busy machine makes no drag of a flick. Where the browser itself
 * scrolls, it needs the real times.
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
    /** Moves each finger by so many points, in so many ms. A slow move ends at rest, a quick one throws. */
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
    /** Lifts a finger after so many ms in its place. */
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

/** The middle of the target, once it stands still and, unless it lets touches through, nothing covers it. */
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

/** Swipes from the middle of the target: `{ x: -200 }` turns to the next page, `{ y: -200 }` scrolls down. */
export async function swipe(target: Locator, by: Partial<Point>, ms?: number) {
  const middle = await middleOf(target);
  const fingers = await newFingers(target.page());
  await fingers.down(1, middle);
  await fingers.move({ 1: by }, ms);
  await fingers.up(1);
}

/** Holds a finger on the target, much longer than the app needs: a busy machine hears of the finger late. */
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
