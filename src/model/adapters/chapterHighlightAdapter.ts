import { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { User } from '@/model/models/User';
import type { HighlightAnchor } from '@/model/records/highlight';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { expected, fields, flag, instant, label, listOf, number, optional, stamp, text, texts } from './readers';

export const chapterHighlightAdapter = {
  fromRemote(json: unknown, interval: Pick<SyllabusInterval, 'startDate'>, user: Pick<User, 'membershipId'>) {
    const read = fields(json);
    const authorId = read('membership_id', expected(text));
    const updatedAt = read('updated_at', optional(stamp(instant)));
    // What a reader shared before this interval was for earlier classes: it counts as not shared now.
    const isFromEarlierInterval =
      authorId === user.membershipId && new Date(updatedAt ?? Number.NaN) < interval.startDate;
    return ChapterHighlight.load({
      id: read('id', text),
      authorId,
      chapterId: read('chapter_id', expected(text)),
      color: read('color', optional(text)),
      content: read('content', label),
      comment: read('comment', optional(text)),
      highlightedPart: read('highlighted_part', optional(text)),
      initialIndex: read('initial_index', optional(number)),
      finalIndex: read('final_index', optional(number)),
      hashtags: read('hashtags', texts),
      shared: read('shared', flag) && !isFromEarlierInterval,
      createdAt: read('created_at', optional(stamp(instant))),
      updatedAt,
      anchors: read('anchors', optional(listOf(readAnchor))) ?? [],
    });
  },

  toRemote: (highlight: ChapterHighlight) => ({
    id: highlight.id,
    chapter_id: highlight.chapterId,
    color: highlight.color,
    content: highlight.content,
    comment: highlight.comment,
    hashtags: highlight.hashtags,
    highlighted_part: highlight.highlightedPart,
    initial_index: highlight.initialIndex,
    final_index: highlight.finalIndex,
    shared: highlight.shared,
    anchors: highlight.anchors.map((anchor) => ({
      chapter_version_id: anchor.chapterVersionId,
      card_id: anchor.cardId,
      box_id: anchor.boxId,
      cell_id: anchor.cellId,
    })),
  }),
};

function readAnchor(json: unknown): HighlightAnchor {
  const read = fields(json);
  return {
    chapterVersionId: read('chapter_version_id', expected(text)),
    cardId: read('card_id', expected(text)),
    boxId: read('box_id', expected(text)),
    cellId: read('cell_id', expected(text)),
  };
}
