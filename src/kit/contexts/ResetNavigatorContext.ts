import { createContext } from 'react';
import type { NavigationState } from '../navigation';

/** Replaces everything that is open. */
export const ResetNavigatorContext = createContext<(state: NavigationState) => void>(() => {});
