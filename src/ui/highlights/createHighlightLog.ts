import { isEqual } from 'es-toolkit';
import { eventServices, highlightDefaultColorInfo } from '@/common/constants';
import { EventLogger } from '@/common/reports/EventLogger';
import { wordCount } from '@/common/stringUtils';
import type { Chapter } from '@/model/models/Chapter';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { HighlightNote } from './editor/useHighlightDraft';

type Targets = { targets: (typeof eventServices)[keyof typeof eventServices][] };
const analytics: Targets = { targets: [eventServices.MIXPANEL] };
const messaging: Targets = { targets: [eventServices.INTERCOM] };

/** Tells the outside services what readers do with their highlights. */
export function createHighlightLog(getPlace: () => { chapter: Chapter; pageIndex: number }) {
  const describe = ({ content, highlightedPart, color }: ChapterHighlight) => {
    const { chapter, pageIndex } = getPlace();
    return {
      'Chapter Title': chapter.title,
      'Card Id': chapter.cards[pageIndex]?.id,
      'Card number': pageIndex + 1,
      'Highlighted Content': content,
      'Highlighted Phrase': highlightedPart || 'old highlight',
      'Highlight Color': color || highlightDefaultColorInfo.name,
    };
  };
  const log = (highlight: ChapterHighlight, name: string, extra: Record<string, number> = {}, targets = analytics) =>
    EventLogger.logEvent(name, () => ({ ...extra, ...describe(highlight) }), targets);

  return {
    created: (highlight: ChapterHighlight) => EventLogger.logEvent('Highlight created', () => describe(highlight)),
    deleted: (highlight: ChapterHighlight) => log(highlight, 'Highlight deleted'),
    sharingTried: (highlight: ChapterHighlight) => log(highlight, 'Share highlight tutorial toggle press'),
    /** With the highlight as it was before. */
    saved(highlight: ChapterHighlight, { comment, hashtags, shared }: HighlightNote) {
      if (comment !== highlight.comment) {
        const words = { 'Word Count': wordCount(comment) };
        log(highlight, 'Highlight comment saved', words);
        log(highlight, 'Saved highlight comment', words, messaging);
      }
      if (!isEqual(hashtags, highlight.hashtags)) {
        const count = { 'Hashtags Count': hashtags.length };
        log(highlight, 'Highlight hashtags saved', count);
        log(highlight, 'Saved highlight hashtags', count, messaging);
      }
      if (shared && !highlight.shared) {
        log(highlight, 'Highlight shared');
        log(highlight, 'Shared highlight', {}, messaging);
      } else if (!shared && highlight.shared) {
        log(highlight, 'Highlight made private');
      }
    },
  };
}
