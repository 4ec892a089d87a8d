export interface UriAttachment {
  type: 'uri';
  uri: string;
  siteName?: string | null;
  image?: string | null;
  description?: string | null;
  title?: string | null;
}

export interface GoogleDriveAttachment {
  type: 'googleDriveFile';
  fileId: string;
  fileName: string;
  mimeType?: string | null;
  thumbnail?: string | null;
}

interface ImageAttachment {
  type: 'image';
  /** Address of the picture. */
  image: string;
}

interface DocumentAttachment {
  type: 'document';
  uri: string;
  filename: string;
  /** The file's extension. */
  filetype?: string | null;
}

export type Attachment = UriAttachment | GoogleDriveAttachment | ImageAttachment | DocumentAttachment;

/** An attachment that is being added to a form. */
export interface AttachmentEntry<Picked = unknown> {
  id: string;
  status: 'loading' | 'success' | 'error';
  /** What the person picked. */
  data: Picked;
  /** Its address may be missing until it was uploaded. */
  object: Attachment;
}
