import { createContext, type ReactNode } from 'react';
import type { User } from '@/model/models/User';

interface ChapterOutline {
  /** On the cover each page has a card; on the reading screen the pages stand in a narrow bar. */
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
