import { once } from 'es-toolkit';
import { File, FileMode, UploadType } from 'expo-file-system';
import { createDownloadResumable, FileSystemSessionType } from 'expo-file-system/legacy';
import { uriOf } from '@/platform/files/paths';
import { createTransfers } from './createTransfers';
import { send } from './http';

export { StatusError } from './createTransfers';

/** Fails as the app expects of a broken connection: each system words that differently. A full disk keeps its error. */
function fail(error: unknown): never {
  throw /ENOSPC|no space/i.test(String(error)) ? error : new TypeError('Network request failed');
}

/** In bytes: so much of a file is in memory at once. */
const chunk = 512 * 1024;

const numberOf = (text: string | null | undefined) => Number(text) || null;

export const { download, downloadInParts, upload } = createTransfers({
  receive(url, path, { headers, sizeHeader }, onBytes) {
    // Where a reply doesn't tell its length, a second request asks for the header: a download gives its own at the end.
    let announced: number | null | undefined;
    const askForSize = once(async () => {
      const reply = sizeHeader && (await send(url, { method: 'HEAD' }).catch(() => null));
      announced = reply ? numberOf(reply.headers.get(sizeHeader)) : null;
    });
    const task = createDownloadResumable(
      url,
      uriOf(path),
      { headers, sessionType: FileSystemSessionType.FOREGROUND },
      ({ totalBytesWritten, totalBytesExpectedToWrite: expected }) => {
        if (expected <= 0) void askForSize();
        onBytes(totalBytesWritten, expected > 0 ? expected : announced);
      },
    );
    return {
      done: task
        .downloadAsync()
        .then((result) => (result ? { ...result, headers: new Headers(result.headers) } : fail('stopped')), fail),
      stop: () => task.cancelAsync().catch(() => {}),
    };
  },

  async append(from, to) {
    const source = new File(uriOf(from)).open(FileMode.ReadOnly);
    const target = new File(uriOf(to)).open(FileMode.Append);
    try {
      for (let bytes = await source.readBytes(chunk); bytes.length > 0; bytes = await source.readBytes(chunk)) {
        await target.writeBytes(bytes);
      }
    } finally {
      source.close();
      target.close();
    }
  },

  send(url, path, { field, type, headers }, onProgress) {
    const task = new File(uriOf(path)).createUploadTask(url, {
      uploadType: UploadType.MULTIPART,
      fieldName: field,
      mimeType: type,
      headers,
      sessionType: 'foreground',
      onProgress: ({ bytesSent, totalBytes }) => onProgress(Math.min(bytesSent / totalBytes, 1)),
    });
    return { done: task.uploadAsync().catch(fail), stop: () => task.cancel() };
  },
});
