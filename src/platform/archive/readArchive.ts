import { Inflate } from 'fflate';

type Bytes = Uint8Array<ArrayBuffer>;

type Entry = { path: string; size: number; isFolder: boolean; read(): Bytes };

/**
 * The entries that the directory of a zip archive lists. Fails for symbolic links, and for an entry whose name in the
 * directory differs from the one beside its content.
 */
export function readArchive(bytes: Bytes): Entry[] {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.length);
  const short = (at: number) => view.getUint16(at, true);
  const long = (at: number) => view.getUint32(at, true);
  const textAt = (at: number, length: number) => new TextDecoder().decode(bytes.subarray(at, at + length));

  // The end record comes last: only a comment may follow it.
  let end = bytes.length - 22;
  while (end >= 0 && long(end) !== 0x06054b50) end -= 1;
  if (end < 0) throw new Error('This is no zip archive');

  const entries: Entry[] = [];
  let at = long(end + 16);
  for (let left = short(end + 10); left > 0; left -= 1) {
    if (long(at) !== 0x02014b50) throw new Error('The archive is damaged');
    const [method, packed, size, nameLength, start] = [
      short(at + 10),
      long(at + 20),
      long(at + 24),
      short(at + 28),
      long(at + 42),
    ];
    const path = textAt(at + 46, nameLength);
    const isLink = long(at + 38) >>> 28 === 0xa;
    if (isLink || textAt(start + 30, short(start + 26)) !== path) throw new Error('The archive has an unsafe entry');
    const content = start + 30 + short(start + 26) + short(start + 28);
    entries.push({
      path,
      size,
      isFolder: path.endsWith('/'),
      read: () => inflate(bytes.subarray(content, content + packed), method, size),
    });
    at += 46 + nameLength + short(at + 30) + short(at + 32);
  }
  return entries;
}

/** Never gives more than the announced size, whatever the content holds. */
function inflate(packed: Bytes, method: number, size: number): Bytes {
  if (method === 0 && packed.length === size) return packed;
  if (method !== 8) throw new Error('The archive is damaged');
  const chunks: Uint8Array[] = [];
  let length = 0;
  const inflater = new Inflate((chunk) => {
    length += chunk.length;
    if (length > size) throw new Error('The archive tells a wrong size');
    chunks.push(chunk);
  });
  // In parts, so that a few packed bytes can't fill the memory at once.
  for (let at = 0; at < packed.length; at += 65_536) {
    inflater.push(packed.subarray(at, at + 65_536), at + 65_536 >= packed.length);
  }
  if (length !== size) throw new Error('The archive tells a wrong size');
  const content = new Uint8Array(size);
  let at = 0;
  for (const chunk of chunks) {
    content.set(chunk, at);
    at += chunk.length;
  }
  return content;
}
