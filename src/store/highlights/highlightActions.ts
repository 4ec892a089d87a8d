import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { HighlightAnchor } from '@/model/records/highlight';
import type { SyllabusInterval } from '@/model/records/syllabus';

type One = { highlightId: string };
/** With the record as it stood when its request was sent. */
type Sent = One & { originalHighlight: ChapterHighlight };
/** When it was written, by the school's clock. */
type Timed = { at?: number };

export interface HighlightActions {
  CREATE_CHAPTER_HIGHLIGHT: One &
    Timed &
    Pick<
      ChapterHighlight,
      'chapterId' | 'color' | 'content' | 'highlightedPart' | 'initialIndex' | 'finalIndex' | 'shared'
    > & {
      syllabusId: string;
      syllabusInterval: SyllabusInterval;
      anchor?: HighlightAnchor | null;
    };
  UPDATE_HIGHLIGHT: One &
    Timed &
    Pick<ChapterHighlight, 'color' | 'comment' | 'hashtags' | 'shared'> & { isDraft?: boolean };
  DELETE_CHAPTER_HIGHLIGHT: One & Timed;
  /** Somebody writes on one that has left the store meanwhile. */
  HIGHLIGHT_MADE_AGAIN: { highlight: ChapterHighlight; syllabusInterval: SyllabusInterval };

  /** Right before the request leaves. */
  HIGHLIGHT_SENT: One;
  /** An older request may yet undo what was sent: it goes on waiting. */
  HIGHLIGHT_ACCEPTED: One;
  /** What the school holds, by id. */
  HIGHLIGHTS_FOUND: {
    highlights: Record<string, ChapterHighlight>;
    /** Those that must be among them, unless somebody has deleted them. */
    soughtIds: string[];
    /** Where nothing that was sent before could arrive any more. */
    quietIds: string[];
  };
  CREATE_CHAPTER_HIGHLIGHT_REMOTE: Sent;
  UPDATE_HIGHLIGHT_REMOTE: Sent;
  DELETE_CHAPTER_HIGHLIGHT_REMOTE: One;
}
