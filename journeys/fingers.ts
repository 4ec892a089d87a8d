import type { Page } from 'playwright-core';

interface Point {
  x: number;
  y: number;
}

const frameMs = 16;

/** Several fingers at once. `touch.ts` has what one does. */
export async function newFingers(page: Page) {
  const screen = await page.context().newCDPSession(page);
  const down = new Map<number, Point>();
  /** In seconds. It goes on with the fingers alone: a busy machine must not turn a flick into a drag. */
  let timestamp = 0;
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', fingers = [...down]) =>
    screen.send('Input.dispatchTouchEvent', {
      type,
      timestamp,
      touchPoints: fingers.map(([id, at]) => ({ id, ...at })),
    });
  return {
    async down(id: number, at: Point) {
      if (!down.size) timestamp = Date.now() / 1000;
      down.set(id, at);
      await send('touchStart');
    },
    /** Each by so many points, in so many ms. */
    async move(by: Record<number, Partial<Point>>, ms = 160) {
      const from = new Map(down);
      const count = Math.max(1, Math.round(ms / frameMs));
      for (let step = 1; step <= count; step += 1) {
        for (const [id, { x = 0, y = 0 }] of Object.entries(by)) {
          const start = from.get(Number(id)) ?? { x: 0, y: 0 };
          down.set(Number(id), { x: start.x + (x * step) / count, y: start.y + (y * step) / count });
        }
        timestamp += frameMs / 1000;
        await send('touchMove');
        await page.waitForTimeout(frameMs);
      }
    },
    /** After a rest of so many ms. */
    async up(id: number, rest = 0) {
      timestamp += rest / 1000;
      await page.waitForTimeout(rest);
      const lifted = [...down].filter(([one]) => one === id);
      down.delete(id);
      await send('touchEnd', lifted);
    },
  };
}

export type Fingers = Awaited<ReturnType<typeof newFingers>>;
