import { createContext } from 'react';

/** True in what is pressed as a whole, such as a choice of a question: formulas in it take no press of their own. */
export const PressedAsWholeContext = createContext(false);
