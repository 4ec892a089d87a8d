import { useEffect, useRef } from 'react';
import { useLatest } from '@/kit/useLatest';
import { getHighlightById } from '@/model/highlights/getHighlightables';
import type { ContentBox } from '@/model/models/ContentBox';
import type { HighlightRequests } from './useHighlightTouches';
import type { usePageScroll } from './usePageScroll';

export interface FirstPlace {
  initiallySelectedHighlightId?: string | null;
  /** That highlight also opens for editing. */
  editInitiallySelectedHighlight?: boolean;
  /** One of the page's boxes. */
  initiallyScrolledToElement?: ContentBox | null;
}

interface Page extends FirstPlace, Pick<HighlightRequests, 'onEditHighlightRequested'> {
  boxes: readonly ContentBox[];
  select(id: string): void;
  scroll: ReturnType<typeof usePageScroll>;
}

/** In ms. The page waits this long after its last layout before it scrolls: texts above the target may still grow. */
const restMs = 500;

/** Opens the page at a highlight or a box. The scroll view has to call the returned function at each layout. */
export function useFirstPlace(page: Page) {
  const latest = useLatest(page);
  const isThere = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    const { boxes, initiallySelectedHighlightId: id, editInitiallySelectedHighlight: edits } = latest.current;
    const highlight = edits && id ? getHighlightById(boxes, id) : null;
    if (highlight) latest.current.onEditHighlightRequested?.(highlight);
    return () => clearTimeout(timer.current);
  }, [latest]);

  const go = () => {
    const { boxes, select, scroll, initiallyScrolledToElement: box, ...first } = latest.current;
    const id = first.initiallySelectedHighlightId;
    if (isThere.current) return;
    if (id && getHighlightById(boxes, id)) {
      void scroll.scrollToHighlight(boxes, id, {
        anchoringMode: first.editInitiallySelectedHighlight ? 'top' : 'default',
      });
      select(id);
    } else if (box && scroll.anchors.has(box)) {
      void scroll.scrollTo(scroll.anchors.get(box));
    } else {
      return;
    }
    isThere.current = true;
  };
  return () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(go, restMs);
  };
}
