const { createRequestQueue } =
  jest.requireActual<typeof import('@/data/network/requestQueue')>('@/data/network/requestQueue');

type Queue = ReturnType<typeof createRequestQueue>;
const createQueues = () => ({
  highlights: createRequestQueue(),
  chapterAnswers: createRequestQueue(),
  activities: createRequestQueue(),
});
let queues = createQueues();

/** Called when a test kills the app: its requests never end, and in the old queues the next run would wait for them. */
export const renewQueues = () => {
  queues = createQueues();
};
export const highlightsSyncRequestQueue: Queue = (run) => queues.highlights(run);
export const chapterAnswersQueue: Queue = (run) => queues.chapterAnswers(run);
export const activitiesRequestQueue: Queue = (run) => queues.activities(run);
export { createRequestQueue };
