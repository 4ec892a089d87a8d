import type { ComponentType } from 'react';

/** Pieces of the kit that need the whole screen, each at an address of its own: `/?kit=pager`. */
export const wholeScreens: Partial<Record<string, () => Promise<ComponentType>>> = {
  drive: async () => (await import('./DrivePage')).DrivePage,
  exercise: async () => (await import('./ExerciseCardPage')).ExerciseCardPage,
  books: async () => (await import('./BookPages')).BookPages,
  dialogs: async () => (await import('./DialogsPage')).DialogsPage,
  floating: async () => (await import('./FloatingPage')).FloatingPage,
  header: async () => (await import('./ScrollingPieces')).HeaderScreen,
  pager: async () => (await import('./ScrollingPieces')).PagerScreen,
  typing: async () => (await import('./TypingPage')).TypingPage,
};
