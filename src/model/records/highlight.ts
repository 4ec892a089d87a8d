/** The place of a paragraph, and of a highlight, in one version of a chapter. */
export interface HighlightAnchor {
  chapterVersionId: string;
  cardId: string;
  boxId: string;
  cellId: string;
}

/** What is still to be sent of a highlight. */
export interface HighlightSyncStatus {
  needsCreate?: boolean;
  needsComment?: boolean;
  needsDelete?: boolean;
  /** Somebody is writing in it: it stays on the device until they have ended. */
  isDraft?: boolean;
}
