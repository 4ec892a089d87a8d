// Tests may put a pretended clock in place of `setTimeout`. This is the real one, so `flushPromises` still resolves.
const startTimer = setTimeout;

export const timeout = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

/** Resolves once all code that waits for a settled promise has run. */
export const flushPromises = () => new Promise<void>((resolve) => startTimer(resolve, 0));

/** The outcome of the work, or a failure when it does not end in time. */
export async function within<Result>(ms: number, work: Result | Promise<Result>): Promise<Result> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const givenUp = new Promise<never>((_, reject) => {
    timer = setTimeout(() => reject(new Error(`There was no answer within ${ms} ms`)), ms);
  });
  try {
    return await Promise.race([work, givenUp]);
  } finally {
    clearTimeout(timer);
  }
}
