import { isEqual } from 'es-toolkit';
import type { AnswerFields } from '@/model/records/answer';

type SentFields = Partial<AnswerFields>;

/**
 * Whether an answer still is what was sent: whatever changed while the request ran must go out again. What is sent
 * names photos by their uploaded addresses, what is stored by those on the device.
 */
export const isSameAsSent = (stored: SentFields, sent: SentFields, uploadedURIs: Record<string, string>) =>
  (stored.choiceId ?? null) === (sent.choiceId ?? null) &&
  (stored.textAnswer ?? null) === (sent.textAnswer ?? null) &&
  (stored.isFinal === true) === (sent.isFinal === true) &&
  isEqual(withUploadedPhotos(stored, uploadedURIs), withUploadedPhotos(sent, uploadedURIs)) &&
  isEqual(stored.attachments ?? [], sent.attachments ?? []);

const withUploadedPhotos = ({ photoURIs }: SentFields, uploadedURIs: Record<string, string>) =>
  (photoURIs ?? []).map((uri) => uploadedURIs[uri] ?? uri);
