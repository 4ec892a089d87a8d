import { createContext } from 'react';
import { createListeners } from '@/platform/listeners';

/** Told whenever the reader comes near the end of the scrolled content, for what is drawn little by little. */
export const EndReachedContext = createContext(createListeners());
