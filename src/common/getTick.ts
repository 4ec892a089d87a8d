import { RNUtils } from '@/platform/RNUtils';

let tick: number | null = null;
let firstTick: number | null = null;

async function updateTick() {
  try {
    tick = await RNUtils.getMonotonicClockTime();
    firstTick ??= tick;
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
