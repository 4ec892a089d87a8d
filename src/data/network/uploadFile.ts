import { RequestError, withoutCredentials } from '@/common/RequestError';
import { captureException } from '@/common/reports/captureException';
import { isTransientNetworkError } from '@/common/utils';
import { pathOf } from '@/platform/files/files';
import { nameOf } from '@/platform/files/paths';
import { upload } from '@/platform/network/transfers';
import { endSession } from './endSession';
import { isServiceOfSchool } from './initializeXhrParams';
import { isPage, refusePage } from './refusePage';

interface FileUpload {
  /** The file's address on the device. */
  localUri: string;
  endpoint: string;
  mimeType: string;
  formFieldName?: string;
  /** The file's own when absent. */
  filename?: string;
  headers?: Record<string, string>;
  onProgress?(fraction: number): void;
}

/** Sends a file straight from the disk, and gives the reply's JSON, which an adapter has to read. */
export async function uploadFile(file: FileUpload): Promise<unknown> {
  const { localUri, endpoint, mimeType, formFieldName = 'picture', filename, headers, onProgress } = file;
  const path = pathOf(localUri);
  let reply: { status: number; body: string } | undefined;
  try {
    reply = await upload(endpoint, path, {
      field: formFieldName,
      type: mimeType,
      name: filename,
      headers: isServiceOfSchool(endpoint) ? headers : withoutCredentials(headers),
      onProgress,
    });
    if (reply.status < 200 || reply.status > 299) {
      const message = `POST ${endpoint} returned HTTP ${reply.status}`;
      const error = new RequestError(message, reply.status, { url: endpoint, method: 'POST' });
      const isRefused = reply.status === 401 && !isPage(reply.body);
      if (isRefused && headers?.Authorization) endSession(error, headers.Authorization);
      throw error;
    }
    refusePage(reply.body);
    return JSON.parse(reply.body);
  } catch (error) {
    if (!isTransientNetworkError(error)) {
      const extra = {
        localUri,
        filename: filename ?? nameOf(path),
        ...(reply && { status: reply.status, data: reply.body }),
      };
      captureException(error, { tags: { location: 'fileService/uploadFile' }, extra });
    }
    throw error;
  }
}
