import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { strToU8, type Zippable, zipSync } from 'fflate';
import { baseCollectionBundleURL, platformUrl } from '@/common/constants';
import { bundleIndexToChapterDescriptions } from '@/model/adapters/bundleIndexToChapterDescriptions';
import { User } from '@/model/models/User';
import { folders } from '@/platform/files/files';

const importName = /from '((?!\.)[^']+)'/g;
const sources = readdirSync(__dirname).filter((name) => !/test/.test(name));
const libraries = new Set(
  sources.flatMap((name) =>
    Array.from(readFileSync(`${__dirname}/${name}`, 'utf8').matchAll(importName), (found) => found[1] ?? ''),
  ),
);

/** This folder's modules as a new start of the app finds them: nothing in memory, and the device as it was left. */
export function startApp() {
  for (const name of libraries) {
    const library: unknown = require(name);
    jest.doMock(name, () => library);
  }
  const load = () => ({
    ...(require('./chapterCache') as typeof import('./chapterCache')),
    ...(require('./chapterFiles') as typeof import('./chapterFiles')),
    ...(require('./contentDatabase') as typeof import('./contentDatabase')),
    ...(require('./getThumbUri') as typeof import('./getThumbUri')),
    ...(require('./httpCache') as typeof import('./httpCache')),
    ...(require('./loadChapterForCollection') as typeof import('./loadChapterForCollection')),
    ...(require('./loadChapterSolutions') as typeof import('./loadChapterSolutions')),
    ...(require('./loadCollections') as typeof import('./loadCollections')),
    ...(require('./loadExerciseFromBundle') as typeof import('./loadExerciseFromBundle')),
    ...(require('./pinChapter') as typeof import('./pinChapter')),
    ...(require('./reclaimStorageSpace') as typeof import('./reclaimStorageSpace')),
    ...(require('./syncMandatoryChapters') as typeof import('./syncMandatoryChapters')),
  });
  let app: ReturnType<typeof load> | undefined;
  jest.isolateModules(() => {
    app = load();
  });
  if (!app) throw new Error('The app did not start');
  app.contentDatabase.setup();
  return app;
}

export const makeStudent = (name: string) =>
  new User({ membershipId: name, token: `Bearer ${name}`, roles: ['student'], tagIds: ['7'] });

/** Everything that lies on the device below a folder, databases left out. */
export const listTree = (folder = dirname(folders.documents)) =>
  (existsSync(folder) ? readdirSync(folder, { recursive: true, encoding: 'utf8' }) : [])
    .filter((name) => !name.includes('SQLite'))
    .sort();

const stampOf = (version: number) => `2026-03-04T12-30-${String(version).padStart(2, '0')}`;

/** Serves the chapters of one collection, each as text, picture and version. */
export function createPublisher(collectionId = 'k1') {
  const versions = new Map<string, number>();
  const base = `${baseCollectionBundleURL}/${collectionId}/learning-objects`;
  const hrefOf = (id: string) => `${base}/${id}/${stampOf(versions.get(id) ?? 1)}_chapter.zip`;

  const archiveOf = (id: string, files: Zippable = {}) => {
    const picture = `${id} drawn for ${versions.get(id)}`;
    const chapter = {
      _checks: { '/static/a.png': { size: picture.length } },
      id,
      version_id: `v${versions.get(id)}`,
      collection_id: collectionId,
      display_name: `${id} in version ${versions.get(id)}`,
      thumbnail: 'bundle://static/a.png',
      cards: [{ id: 'card', boxes: [] }],
    };
    return zipSync({ 'chapter.json': strToU8(JSON.stringify(chapter)), 'static/a.png': strToU8(picture), ...files });
  };

  const indexEntry = (id: string) => {
    const bundle = { href: hrefOf(id) };
    return {
      id,
      version_id: `v${versions.get(id)}`,
      collection_id: collectionId,
      display_name: id,
      published: true,
      headers_cells: {},
      _links: { bundles: { '1.0': bundle, '2.0': bundle, '3.0': bundle } },
    };
  };

  const publisher = {
    /** What one of its addresses answers instead; by a part of the address. */
    answers: {} as Record<string, (request: Request) => Response | Promise<Response>>,
    /** The addresses that were asked for. */
    asked: [] as string[],
    archiveOf,
    hrefOf,
    publish(id: string, version = 1) {
      versions.set(id, version);
    },
    /** The collection as the store holds it. */
    collection: () => ({
      id: collectionId,
      displayName: 'Frações',
      chapterDescriptions: bundleIndexToChapterDescriptions([...versions.keys()].map(indexEntry)),
    }),
    async fetch(request: Request): Promise<Response> {
      publisher.asked.push(request.url);
      const special = Object.entries(publisher.answers).find(([part]) => request.url.includes(part));
      if (special) return special[1](request);
      const id = /learning-objects\/([^/]+)\/[^/]+\.zip$/.exec(request.url)?.[1];
      if (id) return inChunks(archiveOf(id));
      if (request.url.endsWith('/exercise-solutions')) return Response.json({ solution_by_exercise_id: {} });

      const isList = request.url === `${platformUrl}/collections`;
      if (!isList && !request.url.endsWith('lo_index.v3.json')) return new Response('{}', { status: 404 });
      const chapter_info = Object.fromEntries([...versions.keys()].map((key) => [key, {}]));
      const body = isList
        ? [{ id: collectionId, display_name: 'Frações', year: 2026, chapter_info }]
        : [...versions.keys()].map(indexEntry);
      const ETag = `"${JSON.stringify([...versions])}"`.replaceAll('"', "'");
      if (request.headers.get('If-None-Match') === ETag) return new Response(null, { status: 304, headers: { ETag } });
      return Response.json(body, { headers: { ETag } });
    },
  };
  return publisher;
}

/** A body that arrives in three parts. */
function inChunks(bytes: Uint8Array): Response {
  const third = Math.ceil(bytes.length / 3);
  const chunks = [0, 1, 2].map((part) => bytes.slice(part * third, (part + 1) * third));
  return new Response(
    new ReadableStream({
      pull(body) {
        const next = chunks.shift();
        if (next) body.enqueue(next);
        else body.close();
      },
    }),
    { headers: { 'Content-Length': String(bytes.length) } },
  );
}
