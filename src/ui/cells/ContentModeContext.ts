import { createContext } from 'react';

/** "preview" inside the small picture of a page. */
export const ContentModeContext = createContext<'standard' | 'preview'>('standard');
