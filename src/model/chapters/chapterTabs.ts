/** The tabs under a chapter's cover, by the names that screens and links use. */
export type ChapterTabKey = 'content' | 'homework' | 'attachments' | 'highlights';
