import { getSchoolTime } from '@/common/schoolClock';
import type { Press } from '@/store/writes/steps';

export const now = () => getSchoolTime() ?? Date.now();

/** In ms from the press: so long what others have read before it may still arrive. */
export const watchMs = 180_000;

/** In ms after each repair, since that can be undone, too. With no end to them, two devices would correct each other for ever. */
const watchAfterRepairMs = [150_000, 30_000];

/** By chance some seconds later, so that two devices that have undone each other's repair don't do it again. */
export function watchAgain<Step>({ repairs = 0, isRepaired: _, ...press }: Press<Step>): Press<Step> {
  const more = watchAfterRepairMs[repairs];
  const until = more ? now() + more + 10_000 * Math.random() : 0;
  return { ...press, repairs: repairs + 1, until: Math.max(press.until, until) };
}

/** What was reckoned with a wrong clock is over, too. */
export function isOver({ until }: Press) {
  const left = until - now();
  return left <= 0 || left > watchMs;
}
