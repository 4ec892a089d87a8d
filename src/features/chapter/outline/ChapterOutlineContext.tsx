import { createContext, type ReactNode } from 'react';
import type { User } from '@/model/models/User';

interface ChapterOutline {
  /** The cover shows cards, the reading screen a narrow bar. */
  isCover: boolean;
  user?: User;
}

export const ChapterOutlineContext = createContext<ChapterOutline>({ isCover: false });

export const ChapterOutlineContextProvider = ({
  isCover = false,
  user,
  children,
}: Partial<ChapterOutline> & { children: ReactNode }) => (
  <ChapterOutlineContext value={{ isCover, user }}>{children}</ChapterOutlineContext>
);
ChapterOutlineContextProvider.displayName = 'ChapterOutlineContextProvider';
