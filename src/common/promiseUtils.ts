// Taken while loading, so that tests with a pretended clock can still let promises run.
const startTimer = setTimeout;

export const timeout = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

/** Resolves after the continuations that are already queued. */
export const flushPromises = () => new Promise<void>((resolve) => startTimer(resolve, 0));
