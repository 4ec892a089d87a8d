import { createContext, useCallback, useContext } from 'react';
import type { Placed } from '@/kit/lists/findInScrollView';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { ContentBox } from '@/model/models/ContentBox';
import type { Cell, Paragraph } from '@/model/records/chapter';

export type HighlightHandler = (root: Placed | null, highlight: ChapterHighlight, paragraph: Paragraph) => void;

/** What a page can scroll to. */
export type Anchor = ContentBox | Cell | Paragraph;

/** What the page around wants to know of its cells. It keeps its identity, or every paragraph looks at it again. */
interface Page {
  /** The view that shows a record, for measuring and scrolling; null once it is gone. */
  onAnchor?(record: Anchor, view: Placed | null): void;
  /** Brings a view to the top of the page. */
  scrollTo?(view: Placed | null): void;
  onHighlightPress?: HighlightHandler;
  onHighlightLongPress?: HighlightHandler;
  onHighlightDoublePress?: HighlightHandler;
  /** What lies on a paragraph is told above it, where no notes stand beside the page. */
  showIcons?: boolean;
  /** The reader has opened those of all exercises. */
  showSolutions?: boolean;
}

export const PageContext = createContext<Page>({});

/** For the view that shows the record: it must not be collapsed while the page asks for it. */
export function useAnchor(record: Anchor) {
  const { onAnchor } = useContext(PageContext);
  const ref = useCallback((view: Placed | null) => onAnchor?.(record, view), [onAnchor, record]);
  return onAnchor ? { ref, collapsable: false } : null;
}
