import { existsSync, readdirSync } from 'node:fs';
import { dirname } from 'node:path';
import { strToU8, type Zippable, zipSync } from 'fflate';
import { baseCollectionBundleURL, platformUrl } from '@/common/addresses';
import { bundleIndexToChapterDescriptions } from '@/model/adapters/bundleIndexToChapterDescriptions';
import { User } from '@/model/models/User';
import { folders } from '@/platform/files/files';
import * as chapterCache from './chapterCache';
import * as chapterFiles from './chapterFiles';
import * as collectionReplies from './collectionReplies';
import * as contentDatabase from './contentDatabase';
import * as getThumbUri from './getThumbUri';
import * as httpCache from './httpCache';
import * as loadChapterForCollection from './loadChapterForCollection';
import * as loadChapterSolutions from './loadChapterSolutions';
import * as loadCollections from './loadCollections';
import * as loadExerciseFromBundle from './loadExerciseFromBundle';
import * as pinChapter from './pinChapter';
import * as reclaimStorageSpace from './reclaimStorageSpace';
import * as syncMandatoryChapters from './syncMandatoryChapters';

/** What `src/offline` exports, as a new start of the app finds it: nothing in memory, and the device as it was left. */
export function startApp() {
  contentDatabase.contentDatabase.setup();
  return {
    ...chapterCache,
    ...chapterFiles,
    ...collectionReplies,
    ...contentDatabase,
    ...getThumbUri,
    ...httpCache,
    ...loadChapterForCollection,
    ...loadChapterSolutions,
    ...loadCollections,
    ...loadExerciseFromBundle,
    ...pinChapter,
    ...reclaimStorageSpace,
    ...syncMandatoryChapters,
  };
}

export const makeStudent = (name: string) =>
  new User({ membershipId: name, token: `Bearer ${name}`, roles: ['student'], tagIds: ['7'] });

/** Everything that lies on the device below a folder, databases left out. */
export const listTree = (folder = dirname(folders.documents)) =>
  (existsSync(folder) ? readdirSync(folder, { recursive: true, encoding: 'utf8' }) : [])
    .filter((name) => !name.includes('SQLite'))
    .sort();

const stampOf = (version: number) => `2026-03-04T12-30-${String(version).padStart(2, '0')}`;

/** Serves the chapters of one collection, each with a title and a picture that tell its version. */
export function createPublisher(collectionId = 'k1') {
  const versions = new Map<string, number>();
  const base = `${baseCollectionBundleURL}/${collectionId}/learning-objects`;
  const hrefOf = (id: string) => `${base}/${id}/${stampOf(versions.get(id) ?? 1)}_chapter.zip`;

  const archiveOf = (id: string, files: Zippable = {}) => {
    const version = versions.get(id);
    const picture = `${id} drawn for ${version}`.padEnd(publisher.pictureSize, `, ${version}`);
    const chapter = {
      _checks: { '/static/a.png': { size: picture.length } },
      id,
      version_id: `v${versions.get(id)}`,
      collection_id: collectionId,
      display_name: `${id} in version ${versions.get(id)}`,
      thumbnail: 'bundle://static/a.png',
      cards: [{ id: 'card', boxes: [] }],
    };
    const entries: Zippable = { 'chapter.json': strToU8(JSON.stringify(chapter)), 'static/a.png': strToU8(picture) };
    // The same bytes for each request, as large as the picture.
    return zipSync({ ...entries, ...files }, { level: publisher.pictureSize ? 0 : 6, mtime: '2026-03-04' });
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
    /** Replies in place of the publisher's usual ones, keyed by a part of the address. */
    answers: {} as Record<string, (request: Request) => Response | Promise<Response>>,
    /** The addresses that were asked for. */
    asked: [] as string[],
    /** The least size of a picture, in bytes. */
    pictureSize: 0,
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
