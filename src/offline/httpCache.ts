import { md5 } from 'js-md5';
import { logError } from '@/common/reports/log';
import { createRequestQueue } from '@/data/network/requestQueue';
import type { Table } from '@/platform/database/objectDatabase';
import * as files from '@/platform/files/files';
import { makeReply } from '@/platform/network/http';
import { folderName } from './bundleFolders';
import { inThisRun } from './inThisRun';
import { openAnew } from './openAnew';

interface CachedResponse {
  /** JSON of cache name, method and address. */
  id: string;
  cacheName: string;
  url: string;
  /** The address without its query. */
  path: string;
  method: string;
  /** JSON of a list of pairs, name and value, like `responseHeaders`. */
  requestHeaders: string;
  responseHeaders: string;
  fileName: string;
  /** In UTF-16 units, in spite of its name. */
  sizeInBytes: number;
  status: number;
  vary?: string;
}

const responses: Table<CachedResponse> = {
  name: 'CachedHttpResponses',
  key: 'id',
  fields: {
    id: { kind: 'text' },
    cacheName: { kind: 'text' },
    url: { kind: 'text', indexed: true },
    path: { kind: 'text', indexed: true },
    method: { kind: 'text' },
    requestHeaders: { kind: 'text' },
    responseHeaders: { kind: 'text' },
    fileName: { kind: 'text' },
    sizeInBytes: { kind: 'int' },
    status: { kind: 'int' },
    vary: { kind: 'text', optional: true },
  },
};

/** Opened when it is first used. */
const database = inThisRun(() => openAnew('httpCache', { version: 2, tables: [responses] }));

function isDatabaseReadable(): boolean {
  try {
    return Boolean(database());
  } catch (error) {
    logError(error);
    return false;
  }
}

type Body = Pick<CachedResponse, 'cacheName' | 'fileName'>;

/** Not in the cache folder, which the system may clear: offline, solutions and the names of books would be missing. */
const folderOf = (cacheName: string) => `${files.folders.documents}/httpcache/${folderName(cacheName)}`;

const bodyPath = ({ cacheName, fileName }: Body) => `${folderOf(cacheName)}/${fileName}`;

/** Where earlier versions kept the bodies. The system may have cleared that folder. */
const olderBodyPath = ({ fileName }: Body) => `${files.folders.cache}/httpcache/${fileName}`;

const readBody = async (body: Body) =>
  (await files.readText(bodyPath(body))) ?? (await files.readText(olderBodyPath(body)));

const removeBody = (body: Body) => Promise.all([files.remove(bodyPath(body)), files.remove(olderBodyPath(body))]);

/**
 * The file with the body of a reply has one of two names. A new body gets the other name, so that the old file stays
 * whole until the record names the new one.
 */
const bodyNames = (id: string) => [md5(id), `${md5(id)}-2`] as const;

const idOf = (cacheName: string, { method, url }: Request) => JSON.stringify([cacheName, method, url]);

const urlPath = (url: string) => url.split('?', 1)[0] ?? url;

const ensureRequest = (request: RequestInfo | URL) => (request instanceof Request ? request : new Request(request));

const toText = (headers: Headers) => JSON.stringify([...headers.entries()]);

/**
 * The values of the headers that "Vary" names. By the standard only a reply has "Vary". Here a request may have it,
 * too: then only a reply with the same values is found.
 */
function getVaryValue({ headers }: Request | Response): string {
  const values = new Map(headers.entries());
  const names = values.get('vary')?.split(', ') ?? [];
  return names
    .map((name) => values.get(name.toLowerCase())?.trim() ?? '')
    .filter(Boolean)
    .sort()
    .join(', ');
}

// Two puts of one address at once would write the same file.
const inTurn = inThisRun(createRequestQueue);

class RNCache implements Cache {
  constructor(readonly cacheName: string) {}

  async match(request: RequestInfo | URL, options?: CacheQueryOptions): Promise<Response | undefined> {
    const found = isDatabaseReadable() ? this.findMatching(request, options).first() : undefined;
    if (!found) return this.matchWithoutRecord(ensureRequest(request));
    const body = await readBody(found).catch(logError);
    // A damaged body is not used: asked with its entity tag, the school would say for ever that nothing has changed.
    if (typeof body !== 'string' || body.length !== found.sizeInBytes) return undefined;
    return makeReply(body, { status: found.status, headers: JSON.parse(found.responseHeaders), url: found.url });
  }

  /** Finds a body whose record was lost. Its headers are lost, too, so a request with "Vary" finds nothing. */
  private async matchWithoutRecord(request: Request): Promise<Response | undefined> {
    const { cacheName } = this;
    if (getVaryValue(request)) return undefined;
    for (const fileName of bodyNames(idOf(cacheName, request))) {
      const body = await readBody({ cacheName, fileName }).catch(logError);
      if (typeof body === 'string') return makeReply(body, { status: 200, url: request.url });
    }
    return undefined;
  }

  matchAll(): never {
    throw new Error('NotImplementedError: cache.matchAll not yet supported. Please implement me first');
  }

  add(): never {
    throw new Error(
      'NotImplementedError: cache.add not yet supported. Please implement me or use fetch(request) followed by put(request, response)',
    );
  }

  addAll(): never {
    throw new Error(
      'NotImplementedError: cache.addAll not yet supported. Please implement me or use fetch(request) followed by put(request, response), for each request',
    );
  }

  /** Reads the response: pass a copy to go on using it. */
  async put(request: RequestInfo | URL, response: Response): Promise<void> {
    const { cacheName } = this;
    const asked = ensureRequest(request);
    const { headers, method, url } = asked;
    const body = await response.text();
    const id = idOf(cacheName, asked);
    await inTurn()(async () => {
      const db = database();
      const old = db.find(responses, { id }).first();
      const [first, second] = bodyNames(id);
      const fileName = old?.fileName === first ? second : first;
      await files.writeText(bodyPath({ cacheName, fileName }), body);
      db.write(() =>
        db.replace(responses, {
          id,
          cacheName,
          url,
          path: urlPath(url),
          method,
          requestHeaders: toText(headers),
          responseHeaders: toText(response.headers),
          fileName,
          sizeInBytes: body.length,
          status: response.status,
          vary: getVaryValue(response),
        }),
      );
      if (old) await removeBody(old);
    });
  }

  async delete(request?: RequestInfo | URL, options?: CacheQueryOptions): Promise<boolean> {
    if (request === undefined) await files.remove(folderOf(this.cacheName));
    const found = this.findMatching(request, options);
    const records = found.all();
    await Promise.all(records.map(removeBody));
    const db = database();
    if (records.length > 0) db.write(() => db.remove(found));
    return records.length > 0;
  }

  async keys(request?: RequestInfo | URL, options?: CacheQueryOptions): Promise<Request[]> {
    return this.findMatching(request, options)
      .all()
      .map(({ method, requestHeaders, url }) => new Request(url, { method, headers: JSON.parse(requestHeaders) }));
  }

  /** Finds records by their address, whatever the method. */
  findMatching(request?: RequestInfo | URL, options: CacheQueryOptions = {}) {
    const { cacheName } = this;
    if (request === undefined) return database().find(responses, { cacheName });
    if (options.ignoreMethod) throw new Error('NotImplementedError: ignoreMethod option not supported');
    const wanted = ensureRequest(request);
    const vary = options.ignoreVary ? '' : getVaryValue(wanted);
    return database().find(responses, {
      cacheName,
      ...(options.ignoreSearch ? { path: urlPath(wanted.url) } : { url: wanted.url }),
      ...(vary && { vary }),
    });
  }
}

/** Keeps replies across runs, in the form of the web's `caches`. */
export const httpCache = {
  async has(cacheName: string) {
    return database().find(responses, { cacheName }).count() > 0;
  },
  match(): never {
    throw new Error(
      'NotImplementedError: caches.match is not implemented yet. Implement me or use cache.match on individual caches',
    );
  },
  async open(cacheName: string) {
    return new RNCache(cacheName);
  },
  /** Tells whether there was anything to delete. */
  async delete(cacheName: string) {
    return new RNCache(cacheName).delete();
  },
  async keys() {
    return database().find(responses).distinct('cacheName');
  },
} satisfies CacheStorage;
