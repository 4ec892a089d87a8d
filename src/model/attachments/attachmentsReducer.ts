import type { DriveFile } from '@/actions/googleDrive/driveFiles';
import type { Attachment, AttachmentEntry } from '../records/attachment';

/** What a person attaches. */
export type NewAttachment =
  | { type: 'uri'; uri: string }
  /** A picture from the device. */
  | { type: 'image'; image: string; mimeType: string; fileName?: string | null }
  /** A picture that the school has already. */
  | { type: 'imageUri'; url: string }
  | ({ type: 'googleDriveFile' } & DriveFile);

/** An attachment without `data` was there before the form was opened. */
export type AttachmentInForm = AttachmentEntry<NewAttachment | undefined>;

type AttachmentsAction =
  | { type: 'attachment added'; id: string; data: NewAttachment }
  | { type: 'upload retried'; id: string }
  /** `found` has what was not known before, such as the address of a picture or the title of a linked page. */
  | { type: 'upload succeeded'; id: string; found: object }
  | { type: 'upload failed'; id: string }
  | { type: 'attachment removed'; id: string }
  | { type: 'reset' }
  | { type: 'reorder'; fromIndex: number; toIndex: number };

/** A form's attachments, in their order. Only pictures from the device must be uploaded before the form is saved. */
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

/** The attachment as far as it is known when it is added: a new picture has no address yet. */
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
