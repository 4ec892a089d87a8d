import { createContext } from 'react';

/** In layout points. `top` is 0 wherever the headers make room for the status bar themselves. */
type SafeAreaInsets = { top: number; left: number; right: number; bottom: number };

export const SafeAreaInsetsContext = createContext<SafeAreaInsets>({ top: 0, left: 0, right: 0, bottom: 0 });
