import { isEqual } from 'es-toolkit';
import type { NameConfig } from '@/common/reports/track';
import { track } from '@/common/reports/track';
import { wordCount } from '@/common/stringUtils';
import { highlightDefaultColorInfo } from '@/model/highlights/highlightColors';
import type { Chapter } from '@/model/models/Chapter';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { HighlightNote } from './editor/useHighlightDraft';

/** Tells product analytics and customer messaging what readers do with their highlights. */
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
  const log = (highlight: ChapterHighlight, names: string | NameConfig, extra?: Record<string, number>) =>
    track(names, () => ({ ...extra, ...describe(highlight) }));

  return {
    created: (highlight: ChapterHighlight) =>
      log(highlight, { Mixpanel: 'Highlight created', Intercom: 'Highlight created' }),
    deleted: (highlight: ChapterHighlight) => log(highlight, 'Highlight deleted'),
    sharingTried: (highlight: ChapterHighlight) => log(highlight, 'Share highlight tutorial toggle press'),
    /** `highlight` is the one from before the save: only what the note changes is reported. */
    saved(highlight: ChapterHighlight, { comment, hashtags, shared }: HighlightNote) {
      if (comment !== highlight.comment) {
        const names = { Mixpanel: 'Highlight comment saved', Intercom: 'Saved highlight comment' };
        log(highlight, names, { 'Word Count': wordCount(comment) });
      }
      if (!isEqual(hashtags, highlight.hashtags)) {
        const names = { Mixpanel: 'Highlight hashtags saved', Intercom: 'Saved highlight hashtags' };
        log(highlight, names, { 'Hashtags Count': hashtags.length });
      }
      if (shared && !highlight.shared) {
        log(highlight, { Mixpanel: 'Highlight shared', Intercom: 'Shared highlight' });
      } else if (!shared && highlight.shared) {
        log(highlight, 'Highlight made private');
      }
    },
  };
}
