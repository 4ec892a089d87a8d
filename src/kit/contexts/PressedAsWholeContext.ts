import { createContext } from 'react';

/** Within something that a press chooses, such as a choice of a question: the formulas in it take no press of their own. */
export const PressedAsWholeContext = createContext(false);
