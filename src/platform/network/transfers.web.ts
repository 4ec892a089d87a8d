import { openFile, readFile } from '@/platform/files/files.web';
import { nameOf } from '@/platform/files/paths';
import { line, noNetwork } from '@/platform/pretend/pretend';
import { createTransfers, type Reply } from './createTransfers';

export { StatusError } from './createTransfers';

export const { download, upload } = createTransfers({
  receive(url, path, sizeHeader, onBytes) {
    const stop = new AbortController();
    const receive = async () => {
      const signal = AbortSignal.any([stop.signal, line.cut.signal]);
      const reply = await fetch(url, { signal }).catch(() => {
        throw noNetwork();
      });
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
      await reply.body?.pipeThrough(count).pipeTo(file);
      return reply.status;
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
