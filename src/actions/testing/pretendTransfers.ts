import { folders } from '@/platform/files/files';
import type { UploadOptions } from '@/platform/network/createTransfers';
import { send } from '@/platform/network/http';

/** Uploads a photo's name in place of its content: reading files would let the order of events vary. */
export async function upload(url: string, path: string, { field, type, headers, idleMs = 30_000 }: UploadOptions) {
  if (!path.startsWith(folders.documents)) throw new Error(`There is no ${path}`);
  const body = new FormData();
  body.append(field, new Blob([path.slice(path.lastIndexOf('/') + 1)], { type }), 'photo.jpg');
  const stop = new AbortController();
  const limit = setTimeout(() => stop.abort(new Error('The request timed out.')), idleMs);
  try {
    const reply = await send(url, { method: 'POST', headers, body, signal: stop.signal });
    return { status: reply.status, body: await reply.text() };
  } finally {
    clearTimeout(limit);
  }
}
