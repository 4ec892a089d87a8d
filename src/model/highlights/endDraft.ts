import { ChapterHighlight } from '@/model/models/ChapterHighlight';

/** Ends the writing in a highlight: from now on it may be sent. */
export const endDraft = (highlight: ChapterHighlight) =>
  highlight.syncStatus.isDraft
    ? new ChapterHighlight({ ...highlight, syncStatus: { ...highlight.syncStatus, isDraft: false } })
    : highlight;

/**
 * For a draft that was left open when the app was closed, or its writer signed out: from now on it may be sent. A
 * shared one stays a draft until its writer finishes it: the class would read half a sentence.
 */
export const leaveDraft = (highlight: ChapterHighlight) => (highlight.shared ? highlight : endDraft(highlight));
