import { createContext } from 'react';

/** False on the pages that a pager keeps beside the one in view: videos and other moving things stand still there. */
export const InViewContext = createContext(true);
