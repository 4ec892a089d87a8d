import type { Point } from './photoGeometry';

/** In ms. A second tap within this time makes a double tap. */
const patience = 400;
/** How far a finger may move in a tap, in points. */
const slack = 10;

/** Tells a single tap from a double one. Three taps mean nothing. */
export function createTapManager(onSingleTap: (at: Point) => void, onDoubleTap: (at: Point) => void) {
  let count = 0;
  let timer: ReturnType<typeof setTimeout> | undefined;
  return {
    isTap: (start: Point, end: Point) => Math.abs(end.x - start.x) <= slack && Math.abs(end.y - start.y) <= slack,
    tap(at: Point) {
      clearTimeout(timer);
      count += 1;
      timer = setTimeout(() => {
        const taps = count;
        count = 0;
        if (taps === 1) onSingleTap(at);
        if (taps === 2) onDoubleTap(at);
      }, patience);
    },
    stop: () => clearTimeout(timer),
  };
}
