/*
 * Turns a highlight record, fresh or read back from JSON, into an instance whose gaps are filled.
 * `load` only calls the constructor, so both give the same result. Arrays and objects of the
 * record are kept by reference, so a change to them shows in both.
 */
import type { HighlightAnchor, HighlightSyncStatus } from '@/model/records/highlight';
import type { Trace } from '@/model/writes/trace';

/**
 * Dates may be texts here, because JSON has no date type.
 */
export type ChapterHighlightRecord = Pick<ChapterHighlight, 'chapterId' | 'content'> &
  Partial<Omit<ChapterHighlight, 'createdAt' | 'updatedAt'>> & {
    createdAt?: Date | string | null;
    updatedAt?: Date | string | null;
  };

/** A reader's highlight of a paragraph, or of the part of it between the two indices. */
export class ChapterHighlight {
  id: string;
  chapterId: string;
  authorId: string | null;
  color: string | null;
  /** The HTML of the whole paragraph. */
  content: string;
  highlightedPart: string | null;
  initialIndex: number | null;
  finalIndex: number | null;
  comment: string | null;
  hashtags: string[];
  shared: boolean;
  syncStatus: HighlightSyncStatus;
  anchors: HighlightAnchor[];
  createdAt?: Date;
  updatedAt?: Date;
  /** Absent once the school surely holds the highlight as it is. */
  trace?: Trace<ChapterHighlight>;

  static load(record: ChapterHighlightRecord) {
    return new ChapterHighlight(record);
  }

  constructor(record: ChapterHighlightRecord) {
    this.id = record.id || '';
    this.chapterId = record.chapterId;
    this.authorId = record.authorId || null;
    this.color = record.color || null;
    this.content = record.content;
    this.highlightedPart = record.highlightedPart || null;
    // Tested by type, because 0 is a real start: `|| null` would turn a part that opens the
    // paragraph into one without a start.
    this.initialIndex = typeof record.initialIndex === 'number' ? record.initialIndex : null;
    // A part that ends at 0 would be empty, so 0 becomes null: a record with null and 0 loads as
    // null and null, the whole paragraph.
    this.finalIndex = record.finalIndex || null;
    this.comment = record.comment || null;
    this.hashtags = record.hashtags || [];
    this.shared = Boolean(record.shared);
    this.syncStatus = record.syncStatus || {};
    this.anchors = record.anchors || [];
    this.createdAt = record.createdAt ? new Date(record.createdAt) : undefined;
    this.updatedAt = record.updatedAt ? new Date(record.updatedAt) : undefined;
    this.trace = record.trace;
  }
}
