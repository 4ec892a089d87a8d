import type { AnswerFields } from '@/model/records/answer';
import type { Attachment } from '@/model/records/attachment';
import { addressOf, folders } from '@/platform/files/files';

export type Content = Pick<AnswerFields, 'photoURIs' | 'attachments'> & {
  choiceId: string | null;
  textAnswer: string | null;
};
const blank: Content = { choiceId: null, textAnswer: null, photoURIs: [], attachments: [] };
/** A save replaces the whole answer: what it doesn't name is gone. */
export const answer = (content: Partial<Content>): Content => ({ ...blank, ...content });

export const photo = (name: string) => addressOf(`${folders.documents}/photos/${name}`);
export const driveFile = (fileId: string): Attachment => ({
  type: 'googleDriveFile',
  fileId,
  fileName: fileId,
  mimeType: 'text/plain',
});

/** Short answers, as pupils write them. Where the app joins two answers, "2" must not be lost beside "12". */
export const shortTexts = ['2', '12', '2 litros', 'Não', 'Não sei', 'a)', 'a) 2\nb) 12', '👍', '👍🏽', ' ', '\n'];

/** What an answer holds, as one text: "Sim", "a.jpg + b.jpg", or "" for a blank. */
export const join = (...parts: (string | null | undefined | false)[]) => parts.filter(Boolean).join(' + ');

export const tell = ({ choiceId, textAnswer, photoURIs, attachments }: Content, isFinal = false) =>
  join(choiceId, textAnswer, ...photoURIs.map(nameOf), ...attachments.map(readFileId), isFinal && 'final');

export const nameOf = (address: string) => address.slice(address.lastIndexOf('/') + 1);
export const readFileId = (attachment: object) =>
  String(Reflect.get(attachment, 'fileId') ?? Reflect.get(attachment, 'file_id'));
