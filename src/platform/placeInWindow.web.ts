import type { placeInWindow as onPhones } from './placeInWindow';

/** The browser's `measure` knows nothing of transforms. */
export const placeInWindow: typeof onPhones = (view, tell) => view?.measureInWindow(tell);
