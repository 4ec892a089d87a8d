import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { HighlightAnchor } from '@/model/records/highlight';
import type { SyllabusInterval } from '@/model/records/syllabus';

type One = { highlightId: string };
/** With the record as it stood when its request was sent. */
type Sent = One & { originalHighlight: ChapterHighlight };

export interface HighlightActions {
  CREATE_CHAPTER_HIGHLIGHT: One &
    Pick<
      ChapterHighlight,
      'chapterId' | 'color' | 'content' | 'highlightedPart' | 'initialIndex' | 'finalIndex' | 'shared'
    > & {
      syllabusId: string;
      syllabusInterval: SyllabusInterval;
      anchor?: HighlightAnchor | null;
    };
  UPDATE_HIGHLIGHT: One & Pick<ChapterHighlight, 'color' | 'comment' | 'hashtags' | 'shared'>;
  DELETE_CHAPTER_HIGHLIGHT: One;

  CREATE_CHAPTER_HIGHLIGHT_REMOTE: Sent;
  UPDATE_HIGHLIGHT_REMOTE: Sent;
  DELETE_CHAPTER_HIGHLIGHT_REMOTE: One;
}
