import type { placeInWindow as onPhones } from './placeInWindow';

/** In browsers, `measure` gives the size of a view without its transforms. `measureInWindow` counts them. */
export const placeInWindow: typeof onPhones = (view, tell) => view?.measureInWindow(tell);
