import { createListeners } from '@/platform/listeners';

/** Who holds work that only a screen knows yet: a field that is being written in, a form. */
const holders = createListeners();

/** `handOver` puts the work into the store at once, and ends its editing. */
export const holdUnsavedWork = holders.add;

/** Comes before anything that sends, or gives up, what the store holds: a hand-in, a sign-out, another membership. */
export const takeOverUnsavedWork = () => holders.tell();
