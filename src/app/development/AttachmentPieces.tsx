/*
 * Lists sample attachments of each source and draws them all as plain boxes, then draws two of
 * them again in the states of attaching: removable, loading and failed. Nothing is opened or
 * uploaded, since the handlers are empty.
 */
import type { Attachment } from '@/model/records/attachment';
import { AttachmentBox } from '@/ui/attachments/AttachmentBox';
import { longText, Piece } from './Piece';

const nothing = () => {};
/**
 * The two mapped groups vary one thing each: the file extension for documents, and the last part
 * of the MIME type for Drive files. `as const` keeps `type` a literal, without which the objects
 * would not fit `Attachment`.
 */
const attachments: Attachment[] = [
  { type: 'uri', uri: 'https://www.ibge.gov.br/cidades-e-estados' },
  { type: 'image', image: 'https://a.br/lousa.jpg' },
  ...['pdf', 'docx', 'png', 'odt'].map((filetype) => ({
    type: 'document' as const,
    uri: '',
    filename: `Roteiro.${filetype}`,
    filetype,
  })),
  ...['presentation', 'document', 'spreadsheet', 'photo', 'video', 'audio', 'form'].map((kind) => ({
    type: 'googleDriveFile' as const,
    fileId: kind,
    fileName: `${longText} (${kind})`,
    mimeType: `application/vnd.google-apps.${kind}`,
  })),
];
/**
 * The first entry, a web address, and the last, the Drive form with its long name. Reordering the
 * list changes which ones the second piece shows.
 */
const [link] = attachments;
const drive = attachments.at(-1);

/** What people attach, and the states of its upload. */
export const AttachmentPieces = () => (
  <>
    <Piece name="AttachmentBox" isRow={false}>
      {attachments.map((attachment, index) => (
        <AttachmentBox key={String(index)} attachment={attachment} onPress={nothing} />
      ))}
    </Piece>
    {link && drive && (
      <Piece name="AttachmentBox, ao anexar" isRow={false}>
        <AttachmentBox attachment={link} onPress={nothing} onRemove={nothing} />
        <AttachmentBox attachment={drive} onPress={nothing} onRemove={nothing} />
        <AttachmentBox attachment={link} onRemove={nothing} isLoading />
        <AttachmentBox attachment={link} onPress={nothing} onRemove={nothing} hasError last />
      </Piece>
    )}
  </>
);
