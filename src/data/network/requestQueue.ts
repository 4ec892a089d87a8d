/** Runs one task at a time, in the order they were given; a failed one does not stop the next. */
export function createRequestQueue() {
  let last: Promise<unknown> = Promise.resolve();
  return <T>(run: () => Promise<T>): Promise<T> => {
    const result = last.then(run, run);
    last = result.catch(() => undefined);
    return result;
  };
}

/** Reads and writes of highlights share it, so that a fetch never overlaps a change. */
export const highlightsSyncRequestQueue = createRequestQueue();

/** Of two saves of an activity the later wins. */
export const activitiesRequestQueue = createRequestQueue();
