interface Options {
  /** Null for a server that knows no parts. */
  tag?: string | null;
  /** In bytes. */
  chunk?: number;
  /** Runs before each chunk is sent. */
  onChunk?(length: number): unknown;
}

/** Answers as a file server does: with the part that is asked for, or with the whole file. */
export function serveFile(
  request: Request,
  content: Uint8Array,
  { tag = '"same"', chunk = 64 * 1024, onChunk }: Options = {},
): Response {
  const [, first, last] = /^bytes=(\d+)-(\d+)$/.exec((tag && request.headers.get('Range')) || '') ?? [];
  const from = Number(first ?? 0);
  const to = Math.min(Number(last ?? Number.POSITIVE_INFINITY) + 1, content.length);
  if (from >= to) return new Response(null, { status: 416 });
  let at = from;
  const body = new ReadableStream({
    async pull(stream) {
      const next = content.slice(at, Math.min(at + chunk, to));
      if (next.length === 0) return stream.close();
      await onChunk?.(next.length);
      at += next.length;
      stream.enqueue(next);
    },
  });
  const headers: Record<string, string> = { 'Content-Length': String(to - from), ...(tag && { ETag: tag }) };
  if (first) headers['Content-Range'] = `bytes ${from}-${to - 1}/${content.length}`;
  return new Response(body, { status: first ? 206 : 200, headers });
}
