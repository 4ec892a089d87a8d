import { RNUtils } from '@/platform/RNUtils';

let tick: number | null = null;
let firstTick: number | null = null;
/** The device's date at that moment, in ms. */
let firstDate = 0;

async function updateTick() {
  try {
    tick = await RNUtils.getMonotonicClockTime();
    if (firstTick !== null) return;
    firstTick = tick;
    firstDate = Date.now();
  } catch {
    // the previous reading stands until the next second
  }
}

updateTick();
// For the rest of the run, but for tests: Node would wait for it.
setInterval(updateTick, 1000).unref?.();

/** Latest reading, in ms, of a clock that no date setting moves; null until the first one has arrived. */
export const getTick = () => tick;

/** That of the run's beginning: from there age the seconds that an earlier run has saved. */
export const getFirstTick = () => firstTick;

/**
 * In ms: the date that the device had as the run began, and what has passed since. Nobody can set it meanwhile, and from
 * one run to the next it moves with the device's date. For how long something lasts, not for what time it is.
 */
export const getRunTime = () =>
  tick === null || firstTick === null ? Date.now() : firstDate + Math.round(tick - firstTick);
