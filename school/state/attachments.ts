/*
 * Turns the attachment entries of a content table into the records that materials, posts and
 * answers carry. `attachmentsIn` splits each entry at its first colon, looks the prefix up in
 * `kinds` and hands the rest to the builder found there. The row goes along so that a builder can
 * fail in its name or use its place.
 */
import { documentAddress } from '../content/documents';
import { driveId } from '../content/ids';
import { pictureAddress } from '../content/samplePictures';
import type { Row } from '../content/tables';
import type { Attachment } from '../wire/materials';

export const driveFile = (name: string): Attachment => ({
  type: 'google_drive_file',
  file_id: driveId(name),
  file_name: name,
  mime_type: 'application/vnd.google-apps.document',
  thumbnail: null,
});

const link = (row: Row, text: string): Attachment => {
  const [uri = '', ...title] = text.split(' ');
  if (!URL.canParse(uri)) row.fail(`this is no address: ${uri}`);
  return { type: 'uri', uri, title: title.join(' '), description: '', site_name: new URL(uri).hostname, image: null };
};

const kinds: Record<string, (row: Row, text: string) => Attachment> = {
  imagem: (row, name) => ({ type: 'image', image: pictureAddress(row, name) }),
  link,
  drive: (_, name) => driveFile(name),
  documento: (row, text) => {
    const [name = '', ...title] = text.split(' ');
    const filename = `${title.join(' ')}.pdf`;
    return { type: 'document', uri: documentAddress(name, row.place), filename, filetype: 'pdf' };
  },
};

/** "imagem:name", "link:address title", "documento:name title" and "drive:name of the file". */
export const attachmentsIn = (row: Row): Attachment[] =>
  row.list('attachments').map((text) => {
    const [, kind = '', rest = ''] = /^(\w+):(.+)$/.exec(text) ?? [];
    return kinds[kind]?.(row, rest) ?? row.fail(`no attachment: ${text}`);
  });
