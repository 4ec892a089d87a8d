import { createContext } from 'react';

/** False on the pages that a pager keeps beside the one in view: what moves by itself rests there. */
export const InViewContext = createContext(true);
