/** Time that goes on evenly, whatever date the device has. */
export const tick = { ms: 0, first: 0 };

export const getTick = () => tick.ms;
export const getFirstTick = () => tick.first;
