import { createListeners } from '@/platform/listeners';

/** Who holds work that only a screen knows yet: a field that is being written in, a form. */
const holders = createListeners<[activityId?: string]>();

/**
 * `handOver` puts the work into the store at once, and ends its editing. The place of an answer begins with its activity;
 * what has none may belong anywhere.
 */
export const holdUnsavedWork = (handOver: () => void, place = '') =>
  holders.add((activityId) => {
    if (!activityId || !place || place.split('/')[0] === activityId) handOver();
  });

/**
 * Comes before anything that sends, or gives up, what the store holds: a hand-in, a sign-out, another membership. An
 * activity that the app hands in by itself must stop nobody who writes elsewhere.
 */
export const takeOverUnsavedWork = (activityId?: string) => holders.tell(activityId);
