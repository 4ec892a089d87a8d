import { addToFile, openFile, readFile } from '@/platform/files/files.web';
import { nameOf } from '@/platform/files/paths';
import { line, noNetwork } from '@/platform/pretend/pretend';
import { createTransfers, type Reply } from './createTransfers';

export { StatusError } from './createTransfers';

/** Browsers word a broken connection in several ways. A full disk keeps its error. */
function fail(error: unknown): never {
  throw error instanceof DOMException && error.name === 'QuotaExceededError' ? error : noNetwork();
}

export const { download, downloadInParts, upload } = createTransfers({
  receive(url, path, { headers, sizeHeader }, onBytes) {
    const stop = new AbortController();
    const receive = async () => {
      const signal = AbortSignal.any([stop.signal, line.cut.signal]);
      // With its cache, a browser would let one part of a file wait for another.
      const reply = await fetch(url, { headers, signal, cache: 'no-store' }).catch(fail);
      const length = reply.headers.get('Content-Length') ?? (sizeHeader && reply.headers.get(sizeHeader));
      const file = await openFile(path);
      let received = 0;
      const count = new TransformStream<Uint8Array, Uint8Array>({
        transform(chunk, next) {
          received += chunk.length;
          onBytes(received, Number(length) || null);
          next.enqueue(chunk);
        },
      });
      await reply.body?.pipeThrough(count).pipeTo(file).catch(fail);
      return reply;
    };
    const done = receive();
    return {
      done,
      stop: () => {
        stop.abort();
        return done.catch(() => {});
      },
    };
  },

  append: async (from, to) => addToFile(to, await readFile(from)),

  send(url, path, { field, type, headers }, onProgress) {
    const request = new XMLHttpRequest();
    const send = async (): Promise<Reply> => {
      const form = new FormData();
      form.append(field, new File([await readFile(path)], nameOf(path), { type }));
      if (line.cut.signal.aborted) throw noNetwork();
      return new Promise((resolve, reject) => {
        request.open('POST', url);
        for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
        request.upload.onprogress = ({ loaded, total }) => onProgress(loaded / total);
        request.onload = () => resolve({ status: request.status, body: request.responseText });
        request.onerror = request.onabort = () => reject(noNetwork());
        line.cut.signal.addEventListener('abort', () => request.abort(), { once: true });
        request.send(form);
      });
    };
    return { done: send(), stop: () => request.abort() };
  },
});
