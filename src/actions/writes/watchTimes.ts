import { now } from '@/common/dateUtils';
import type { Press } from '@/store/writes/steps';

/** In ms from the press, which mostly writes at once. */
export const watchMs = 180_000;

/** In ms from a write: so long what others had read before it may still arrive. */
const lateMs = 150_000;

/** By chance some seconds later, so that two devices that have undone each other's repair don't do it again. */
export const watchOn = (until: number) => Math.max(until, now().getTime() + lateMs + 10_000 * Math.random());

/** After the first one. With no end to them, two devices would correct each other for ever. */
const mostLooks = 2;

export const watchAgain = <Step>({ looks = 0, isRepaired: _, ...press }: Press<Step>): Press<Step> => ({
  ...press,
  looks: looks + 1,
  until: looks < mostLooks ? watchOn(press.until) : press.until,
});

/** What was reckoned with a wrong clock is over, too. */
export function isOver({ until }: Press) {
  const left = until - now().getTime();
  return left <= 0 || left > watchMs;
}
