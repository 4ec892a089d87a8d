const { createRequestQueue } =
  jest.requireActual<typeof import('@/data/network/requestQueue')>('@/data/network/requestQueue');

let queue = createRequestQueue();

/** A dead process leaves its queue with the request that it waited for. */
export const renewQueue = () => {
  queue = createRequestQueue();
};
export const highlightsSyncRequestQueue: typeof queue = (run) => queue(run);
export { createRequestQueue };
