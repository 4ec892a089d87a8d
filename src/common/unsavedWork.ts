import { createListeners, type Stop } from '@/platform/listeners';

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

const unsavedForms = new Set<object>();

/** For a form whose text is stored nowhere: until it is left, nothing replaces all screens but a sign-out. */
export function holdForm(): Stop {
  const form = {};
  unsavedForms.add(form);
  return () => void unsavedForms.delete(form);
}

export const hasUnsavedForm = () => unsavedForms.size > 0;
