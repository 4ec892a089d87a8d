import { createContext } from 'react';
import type { NavigationState } from '../navigation';

/** Replaces all open screens. */
export const ResetNavigatorContext = createContext<(state: NavigationState) => void>(() => {});
