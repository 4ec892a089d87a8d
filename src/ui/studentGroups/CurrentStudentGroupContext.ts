import { createContext, useContext } from 'react';

/** The id of the class that a screen was opened for. */
export const CurrentStudentGroupContext = createContext<string | null>(null);

export const useCurrentStudentGroup = () => useContext(CurrentStudentGroupContext);
