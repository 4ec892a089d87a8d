/** Time that goes on evenly, whatever date the device has. */
export const tick = { ms: 0 };

export const getTick = () => tick.ms;
