import { createContext, type ErrorInfo } from 'react';

/** Shows the crash screen. For a component that has caught an error which it can't handle itself. */
export const CrashContext = createContext<(error: unknown, info: ErrorInfo) => void>((error) => {
  throw error;
});
