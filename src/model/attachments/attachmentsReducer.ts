import type { DriveFile } from '@/actions/googleDrive/driveFiles';
import type { Attachment, AttachmentEntry } from '../records/attachment';

/** What a person attaches. */
export type NewAttachment =
  | { type: 'uri'; uri: string }
  /** A picture of the device. */
  | { type: 'image'; image: string; mimeType: string; fileName?: string | null }
  /** A picture that the school has already. */
  | { type: 'imageUri'; url: string }
  | ({ type: 'googleDriveFile' } & DriveFile);

/** Without `data`: it was attached before. */
export type AttachmentInForm = AttachmentEntry<NewAttachment | undefined>;

type AttachmentsAction =
  | { type: 'attachment added'; id: string; data: NewAttachment }
  | { type: 'upload retried'; id: string }
  /** `found` is what the attachment did not know of itself yet. */
  | { type: 'upload succeeded'; id: string; found: object }
  | { type: 'upload failed'; id: string }
  | { type: 'attachment removed'; id: string }
  | { type: 'reset' }
  | { type: 'reorder'; fromIndex: number; toIndex: number };

/** The attachments of a form, in their order. A link or a file of Drive counts at once, a picture once it is uploaded. */
export function attachmentsReducer(entries: AttachmentInForm[], action: AttachmentsAction): AttachmentInForm[] {
  const change = (id: string, to: (entry: AttachmentInForm) => AttachmentInForm) =>
    entries.map((entry) => (entry.id === id ? to(entry) : entry));
  switch (action.type) {
    case 'attachment added': {
      const { id, data } = action;
      return [
        ...entries,
        { id, data, status: data.type === 'image' ? 'loading' : 'success', object: describeAttachment(data) },
      ];
    }
    case 'upload retried':
      return change(action.id, (entry) => ({ ...entry, status: 'loading' }));
    case 'upload succeeded':
      return change(action.id, (entry) => ({
        ...entry,
        status: 'success',
        object: { ...entry.object, ...action.found },
      }));
    case 'upload failed':
      return change(action.id, (entry) => (entry.status === 'loading' ? { ...entry, status: 'error' } : entry));
    case 'attachment removed':
      return entries.filter(({ id }) => id !== action.id);
    case 'reset':
      return [];
    case 'reorder': {
      const reordered = [...entries];
      reordered.splice(action.toIndex, 0, ...reordered.splice(action.fromIndex, 1));
      return reordered;
    }
  }
}

/** As it is known when it is added. */
export function describeAttachment(data: NewAttachment): Attachment {
  switch (data.type) {
    case 'uri':
      return { type: 'uri', uri: data.uri };
    case 'image':
      return { type: 'image', image: '' };
    case 'imageUri':
      return { type: 'image', image: data.url };
    case 'googleDriveFile':
      return { type: 'googleDriveFile', fileId: data.id, fileName: data.name, mimeType: data.mimeType };
  }
}
