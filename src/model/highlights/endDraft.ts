import { ChapterHighlight } from '@/model/models/ChapterHighlight';

/** It may be sent. */
export const endDraft = (highlight: ChapterHighlight) =>
  highlight.syncStatus.isDraft
    ? new ChapterHighlight({ ...highlight, syncStatus: { ...highlight.syncStatus, isDraft: false } })
    : highlight;

/** Its writer is gone. Of a shared one the class would read half a sentence: it waits until they have closed it again. */
export const leaveDraft = (highlight: ChapterHighlight) => (highlight.shared ? highlight : endDraft(highlight));
