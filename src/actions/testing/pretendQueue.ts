const { createRequestQueue } =
  jest.requireActual<typeof import('@/data/network/requestQueue')>('@/data/network/requestQueue');

type Queue = ReturnType<typeof createRequestQueue>;
const queues = { highlights: createRequestQueue(), activities: createRequestQueue() };

/** A dead process leaves its queues with the requests that they waited for. */
export const renewQueues = () => {
  queues.highlights = createRequestQueue();
  queues.activities = createRequestQueue();
};
export const highlightsSyncRequestQueue: Queue = (run) => queues.highlights(run);
export const activitiesRequestQueue: Queue = (run) => queues.activities(run);
export { createRequestQueue };
