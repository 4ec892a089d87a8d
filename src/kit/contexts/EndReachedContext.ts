import { createContext } from 'react';
import { createListeners } from '@/platform/listeners';

/** Calls its listeners when the reader comes near the end of the scrolled content: long lists then draw more. */
export const EndReachedContext = createContext(createListeners());
