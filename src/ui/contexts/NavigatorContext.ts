import { createContext } from 'react';
import type { ScreenNavigator } from '../navigation';

/** Of the screen around: for what opens others from deep inside a page. Null outside of any screen. */
export const NavigatorContext = createContext<ScreenNavigator | null>(null);
