import type { Attachment, AttachmentEntry } from '../records/attachment';

/** The page on which Google Drive opens a file. */
export const buildUriFor = (fileId: string): string => `https://drive.google.com/open?id=${encodeURIComponent(fileId)}`;

/** Undefined for a kind that is newer than this app. */
export function getAttachmentName(attachment: Attachment): string | undefined {
  switch (attachment.type) {
    case 'uri':
      return attachment.uri;
    case 'image':
      return attachment.image?.split('/').at(-1);
    case 'document':
      return attachment.filename;
    case 'googleDriveFile':
      return attachment.fileName;
  }
}

/** The address that opens the attachment. */
export function getAttachmentUri(attachment: Attachment): string | undefined {
  switch (attachment.type) {
    case 'uri':
    case 'document':
      return attachment.uri;
    case 'image':
      return attachment.image;
    case 'googleDriveFile':
      return buildUriFor(attachment.fileId);
  }
}

/** Whether the attachment may be saved: a picture only once it is uploaded. */
export const isSuccessfulAttachment = (entry: AttachmentEntry): boolean => entry.status === 'success';
export const getAttachmentObject = (entry: AttachmentEntry): Attachment => entry.object;
export const isDriveAttachment = (entry: AttachmentEntry): boolean => entry.object.type === 'googleDriveFile';
export const hasAnyDriveAttachment = (entries: AttachmentEntry[]): boolean => entries.some(isDriveAttachment);
/** Whether a picture is still being uploaded: a form that is sent now goes without it. */
export const isAnyAttachmentUploading = (entries: readonly AttachmentEntry[]): boolean =>
  entries.some(({ status }) => status === 'loading');
