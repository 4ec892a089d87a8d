import { clamp } from '@/common/utils';
import type { Size } from '@/kit/media/useNaturalSize';

export interface Point {
  x: number;
  y: number;
}

/** How large a photo is drawn, and how far its middle lies from that of the window, in points. */
export interface Placement extends Point {
  /** 1 is the whole photo. */
  scale: number;
}

export const whole: Placement = { scale: 1, x: 0, y: 0 };
export const maxScale = 3;
/** A smaller scale counts as 1: fingers leave 1.004 where they mean the whole photo. */
const nearlyWhole = 1.02;

export const toScale = (wanted: number) => (wanted < nearlyWhole ? 1 : Math.min(wanted, maxScale));

/** The box that a turned photo needs. */
export const turn = ({ width, height }: Size, degrees: number): Size =>
  degrees % 180 ? { width: height, height: width } : { width, height };

export function fitInto(window: Size, photo: Size): Size {
  const ratio = Math.min(window.width / photo.width, window.height / photo.height);
  return { width: photo.width * ratio, height: photo.height * ratio };
}

/** Leaves no gap between a large photo and the edges of the window. A photo that is smaller stays in the middle. */
export function keepWithin({ scale, x, y }: Placement, photo: Size, window: Size): Placement {
  const room = {
    x: Math.max(0, (photo.width * scale - window.width) / 2),
    y: Math.max(0, (photo.height * scale - window.height) / 2),
  };
  return { scale, x: clamp(x, -room.x, room.x), y: clamp(y, -room.y, room.y) };
}

/** Zooms, and moves the spot at `held` to `now`. Both are measured from the middle of the window. */
export function zoomAround(from: Placement, scale: number, held: Point, now = held): Placement {
  const growth = scale / from.scale;
  return { scale, x: now.x - (held.x - from.x) * growth, y: now.y - (held.y - from.y) * growth };
}

/** In points per ms. A faster swipe turns the page, however short it is. */
const flickSpeed = 0.3;

/**
 * The page at which a swipe ends. `position` is how far the pages have been moved, in pages. `by` is how far the finger
 * has moved, in points, and `speed` is in points per ms.
 */
export function getPageAfterSwipe(
  position: number,
  selected: number,
  { by, speed }: { by: number; speed: number },
  count: number,
): number {
  const isFlick = Math.abs(speed) > flickSpeed;
  // A page that is dragged aside, then thrown back, stays. Of two equally near pages the one on the left is taken.
  const thrown = by * speed > 0 ? selected - Math.sign(speed) : selected;
  return clamp(isFlick ? thrown : Math.ceil(position - 0.5), 0, Math.max(0, count - 1));
}

export const minus = (a: Point, b: Point): Point => ({ x: a.x - b.x, y: a.y - b.y });

/** Where a finger was, and when. */
export interface Step {
  at: number;
  finger: Point;
}

/** In ms. Only this last part of a drag counts for its speed. */
export const moment = 100;

/** In points per ms. */
export function getSpeed(trail: readonly Step[], now: number): Point {
  const [from, to] = [trail[0], trail.at(-1)];
  if (!from || !to || to.at === from.at || now - to.at > moment) return { x: 0, y: 0 };
  const way = minus(to.finger, from.finger);
  return { x: way.x / (to.at - from.at), y: way.y / (to.at - from.at) };
}
