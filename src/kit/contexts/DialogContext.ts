import { createContext, type RefObject } from 'react';

/** Whether the dialog around still stands: in one that leaves nothing acts. Everywhere else it is true. */
export const DialogContext = createContext<Readonly<RefObject<boolean>>>({ current: true });
