import { createContext, useCallback, useContext } from 'react';
import type { Placed } from '@/kit/lists/findInScrollView';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { ContentBox } from '@/model/models/ContentBox';
import type { Cell, Paragraph } from '@/model/records/chapter';

export type HighlightHandler = (root: Placed | null, highlight: ChapterHighlight, paragraph: Paragraph) => void;

/** What a page can scroll to. */
export type Anchor = ContentBox | Cell | Paragraph;

/** What the page around wants to know of its cells. Stays the same object, or all paragraphs are drawn again. */
interface Page {
  /** Gets the view that shows a record, for measuring and scrolling; null once it is gone. */
  onAnchor?(record: Anchor, view: Placed | null): void;
  /** Brings a view to the top of the page. */
  scrollTo?(view: Placed | null): void;
  onHighlightPress?: HighlightHandler;
  onHighlightLongPress?: HighlightHandler;
  onHighlightDoublePress?: HighlightHandler;
  /** In windows too narrow for notes beside the page, a row above a paragraph tells what readers wrote on it. */
  showIcons?: boolean;
  /** The reader has opened the solutions of all exercises. */
  showSolutions?: boolean;
}

export const PageContext = createContext<Page>({});

/**
 * Props for the view that shows a record. Without them React Native may leave out a view that draws nothing itself, and
 * the page could not scroll to it.
 */
export function useAnchor(record: Anchor) {
  const { onAnchor } = useContext(PageContext);
  const ref = useCallback((view: Placed | null) => onAnchor?.(record, view), [onAnchor, record]);
  return onAnchor ? { ref, collapsable: false } : null;
}
