import { type Shape, shaped } from '../http';
import type { Attachment } from '../wire/materials';

const shapes: Record<string, Shape> = {
  uri: { uri: 'text', description: 'text?', site_name: 'text?', image: 'text?', title: 'text?' },
  google_drive_file: { file_id: 'text', file_name: 'text', mime_type: 'text', thumbnail: 'text?' },
  image: { image: 'text' },
  document: { uri: 'text', filename: 'text', filetype: 'text' },
};

/** What somebody attached to an answer, a material or a post, as it was sent. A newer device may know more kinds. */
export const readAttachments = (list: unknown[] | null | undefined): Attachment[] =>
  (list ?? []).map((value) => {
    shaped(value, shapes[shaped(value, { type: 'text' }).type] ?? {});
    return value as Attachment;
  });
