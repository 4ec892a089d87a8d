import { shaped } from '../http';
import type { Attachment } from '../wire/materials';

const readAttachment = (value: unknown): Attachment => {
  const { type } = shaped(value, { type: 'text' });
  switch (type) {
    case 'uri': {
      const uri = shaped(value, {
        uri: 'text',
        description: 'text?',
        site_name: 'text?',
        image: 'text?',
        title: 'text?',
      });
      const { description, site_name, image, title } = uri;
      return {
        type,
        uri: uri.uri,
        description: description ?? '',
        site_name: site_name ?? '',
        image: image ?? null,
        title: title ?? '',
      };
    }
    case 'google_drive_file': {
      const file = shaped(value, { file_id: 'text', file_name: 'text', mime_type: 'text', thumbnail: 'text?' });
      return { type, ...file, thumbnail: file.thumbnail ?? null };
    }
    case 'image':
      return { type, ...shaped(value, { image: 'text' }) };
    case 'document':
      return { type, ...shaped(value, { uri: 'text', filename: 'text', filetype: 'text' }) };
    // A newer device may know more kinds. What it sent comes back to it whole.
    default:
      return value as Attachment;
  }
};

/** What somebody attached to an answer, a material or a post. */
export const readAttachments = (list: unknown[] | null | undefined): Attachment[] => (list ?? []).map(readAttachment);
