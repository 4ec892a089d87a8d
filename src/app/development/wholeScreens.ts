import type { ComponentType } from 'react';

/** Pieces that need the whole screen, each at an address of its own: `/?kit=pager`. */
export const wholeScreens: Partial<Record<string, () => Promise<ComponentType>>> = {
  typing: async () => (await import('./TypingPage')).TypingPage,
};
