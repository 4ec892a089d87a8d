import { layoutConstants } from '@/common/styles/layoutConstants';

const {
  CHAPTER_CONTENT_WIDTH,
  NEW_CHAPTER_CONTENT_MAX_WIDTH,
  SIDE_COLUMN_MAX_WIDTH,
  SIDE_MENU_WIDTH,
  SPLIT_SCREEN_RESPONSIVE_BREAKPOINT_WIDTH,
} = layoutConstants;

/** Width of the chapter's content column; wide windows keep a side column free. */
export function calculateContainerMaxWidth(windowWidth: number) {
  const hasSideColumn = windowWidth >= CHAPTER_CONTENT_WIDTH + SIDE_MENU_WIDTH;
  return Math.min(hasSideColumn ? windowWidth - SIDE_COLUMN_MAX_WIDTH : windowWidth, NEW_CHAPTER_CONTENT_MAX_WIDTH);
}

export function calculateSplitScreenContainerMaxWidth(windowWidth: number) {
  const isSplit = windowWidth > SPLIT_SCREEN_RESPONSIVE_BREAKPOINT_WIDTH;
  return Math.min(isSplit ? windowWidth / 2 : windowWidth, NEW_CHAPTER_CONTENT_MAX_WIDTH);
}
