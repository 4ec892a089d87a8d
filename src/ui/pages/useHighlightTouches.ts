import { useMemo } from 'react';
import { Vibration } from 'react-native';
import type { Placed } from '@/kit/lists/findInScrollView';
import { useLatest } from '@/kit/useLatest';
import { isMyHighlight } from '@/model/highlights/isMyHighlight';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { User } from '@/model/models/User';
import type { Paragraph } from '@/model/records/chapter';
import type { HighlightHandler } from '../cells/PageContext';
import type { ScrollOptions } from './getScrollGoal';

export interface HighlightRequests {
  /** False where highlights can be read, but not made. */
  canHighlight?: boolean;
  onCreateHighlightRequested?(highlight: ChapterHighlight, paragraph: Paragraph): void;
  onEditHighlightRequested?(highlight: ChapterHighlight): void;
  /** Called to open the list of a paragraph's highlights. */
  onEditHighlightsRequested?(paragraph: Paragraph): void;
}

interface Page extends HighlightRequests {
  user: User;
  /** Notes stand beside the page: a press on a highlight selects its note. */
  hasNotes: boolean;
  select(id: string): void;
  scrollTo(target: Placed | null, options?: ScrollOptions): void;
}

const tickMs = 100;

/** What presses on a paragraph do. The handlers must stay the same, or all paragraphs are drawn again. */
export function useHighlightTouches(page: Page) {
  const latest = useLatest(page);
  return useMemo(() => {
    const isMine = (highlight: ChapterHighlight) => isMyHighlight(highlight, latest.current.user);

    const onHighlightPress: HighlightHandler = (root, highlight, paragraph) => {
      const { hasNotes, select, scrollTo, onEditHighlightRequested, onEditHighlightsRequested } = latest.current;
      if (hasNotes) {
        select(highlight.id);
      } else if (onEditHighlightRequested && paragraph.highlights.length === 1 && isMine(highlight)) {
        scrollTo(root);
        onEditHighlightRequested(highlight);
      } else if (onEditHighlightsRequested) {
        scrollTo(root);
        onEditHighlightsRequested(paragraph);
      }
    };

    const create: HighlightHandler = (root, highlight, paragraph) => {
      const { canHighlight = true, scrollTo, onCreateHighlightRequested } = latest.current;
      if (!canHighlight || !onCreateHighlightRequested || paragraph.highlights.some(isMine)) return;
      Vibration.vibrate(tickMs);
      scrollTo(root, { anchoringMode: 'top' });
      onCreateHighlightRequested(highlight, paragraph);
    };

    return { onHighlightPress, onHighlightLongPress: create, onHighlightDoublePress: create };
  }, [latest]);
}
