import { createResourceWrapper } from '../resources/createResourceWrapper';

/** The reader's own ratings of solutions and video lessons. */
export const getRatingsResource = createResourceWrapper('ratingsResource', {}, (state) => state.ratingsResource);
