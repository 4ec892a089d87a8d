import { createListeners, type Stop } from '@/platform/listeners';
import { within } from './promiseUtils';

/** Who holds work that only a screen knows yet: a field that is being written in, a form. */
const holders = createListeners<[take: (work: unknown) => void, activityId?: string]>();

/** In ms. */
const longestWait = 20_000;

/**
 * `handOver` puts the work into the store at once, and ends its editing. For work that takes its time, such as a photo
 * that is made smaller, it gives a promise. The place of an answer begins with its activity; what has none may belong
 * anywhere.
 */
export const holdUnsavedWork = (handOver: () => unknown, place = '') =>
  holders.add((take, activityId) => {
    if (!activityId || !place || place.split('/')[0] === activityId) take(handOver());
  });

/**
 * Comes before anything that sends, or gives up, what the store holds: a hand-in, a sign-out, another membership. An
 * activity that the app hands in by itself must stop nobody who writes elsewhere. Texts are in the store at once; whoever
 * also needs the photos waits.
 */
export async function takeOverUnsavedWork(activityId?: string): Promise<void> {
  const works: unknown[] = [];
  holders.tell((work) => works.push(work), activityId);
  await within(longestWait, Promise.allSettled(works)).catch(() => undefined);
}

const unsavedForms = new Set<object>();

/** For a form whose text is stored nowhere: until it is left, nothing replaces all screens but a sign-out. */
export function holdForm(): Stop {
  const form = {};
  unsavedForms.add(form);
  return () => void unsavedForms.delete(form);
}

export const hasUnsavedForm = () => unsavedForms.size > 0;
