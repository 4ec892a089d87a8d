/** Runs one task at a time, in the order they were given; a failed one does not stop the next. */
export function createRequestQueue() {
  let last: Promise<unknown> = Promise.resolve();
  return <T>(run: () => Promise<T>): Promise<T> => {
    const result = last.then(run, run);
    last = result.catch(() => undefined);
    return result;
  };
}

/** Reads and writes of highlights share this queue, so that a fetch never overlaps a change. */
export const highlightsSyncRequestQueue = createRequestQueue();

/**
 * For syncs that the app begins by itself, often several at once. The first sends everything, while the others wait:
 * they find nothing left to do.
 */
export const chapterAnswersQueue = createRequestQueue();

/** Saves and deletions of activities, one after the other: the school keeps whichever arrives last. */
export const activitiesRequestQueue = createRequestQueue();
