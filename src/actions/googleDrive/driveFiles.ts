import { captureException } from '@/common/reports/captureException';
import { outsideServices } from '@/common/settings';
import { query } from '@/data/network/address';
import { googleRequest } from '@/data/network/googleRequest';
import { fields, listOf, optional, text } from '@/model/adapters/readers';

export interface DriveFile {
  id: string;
  name: string;
  mimeType?: string | null;
  thumbnailLink?: string | null;
}

const readFile = (json: unknown): DriveFile => {
  const read = fields(json);
  return {
    id: read('id', text),
    name: read('name', text),
    mimeType: read('mimeType', optional(text)),
    thumbnailLink: read('thumbnailLink', optional(text)),
  };
};

/** Fetches a page of the list of the person's files. `parameters` are those of Google's listing. */
export async function listFiles(accessToken: string, parameters: Record<string, string>, signal?: AbortSignal) {
  const wanted = { ...parameters, fields: 'files(id, name, mimeType, thumbnailLink), nextPageToken' };
  try {
    const address = `${outsideServices.google.apiURL}/drive/v3/files/${query(wanted)}`;
    const read = fields(await googleRequest(address, { accessToken, signal }));
    return {
      files: read('files', optional(listOf(readFile))) ?? [],
      nextPageToken: read('nextPageToken', optional(text)) ?? null,
    };
  } catch (error) {
    if (!signal?.aborted) captureException(error, { tags: { location: 'google-drive/listFiles' } });
    throw error;
  }
}
