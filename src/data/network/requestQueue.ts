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

/** What the app repeats by itself. Each lost request asks for it when it is over, and one round serves them all. */
export const chapterAnswersQueue = createRequestQueue();

/** Of two saves of an activity the later wins. */
export const activitiesRequestQueue = createRequestQueue();
