import { createContext, type ErrorInfo } from 'react';

/** Ends in the crash screen, for errors that another handler caught. */
export const CrashContext = createContext<(error: unknown, info: ErrorInfo) => void>((error) => {
  throw error;
});
