import { ChapterHighlight } from '@/model/models/ChapterHighlight';

/** For a highlight whose writer is gone: it may be sent. */
export const endDraft = (highlight: ChapterHighlight) =>
  highlight.syncStatus.isDraft
    ? new ChapterHighlight({ ...highlight, syncStatus: { ...highlight.syncStatus, isDraft: false } })
    : highlight;
