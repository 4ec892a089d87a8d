import { groupBy } from 'es-toolkit';
import { logError } from '@/common/reports/log';
import type { ChapterDescription } from '@/model/records/chapter';
import { getKeptChapters } from './chapterCache';
import type { ListedCollection } from './listedCollections';
import { readChapterOnDevice } from './loadChapterForCollection';

/** Stands in for the school's list if that is lost. The names stay empty: nothing else on the device tells them. */
export async function listCollectionsOnDevice(): Promise<ListedCollection[]> {
  const collections = groupBy(await getKeptChapters(), ({ collectionId }) => collectionId);
  return Object.entries(collections).map(([id, kept]) => ({
    id,
    displayName: '',
    chapterIds: kept.map((chapter) => chapter.id),
  }));
}

/** Describes chapters by their own files, in case the index of their collection is lost. */
export async function describeChaptersOnDevice(collectionId: string, wantedIds: string[]) {
  const descriptions: ChapterDescription[] = [];
  for (const { id, href = '', ...kept } of await getKeptChapters()) {
    const isWanted = kept.collectionId === collectionId && wantedIds.includes(id);
    const chapter = isWanted && (await readChapterOnDevice({ id, collectionId }).catch(logError));
    if (!chapter) continue;
    const { versionId, title, thumbnail, pinned, bnccSkillIds, classifications, schoolYearSegmentId } = chapter;
    descriptions.push({
      ...{ id, collectionId, versionId, title, thumbnail, pinned, bnccSkillIds, classifications, schoolYearSegmentId },
      description: chapter.description,
      duration: chapter.duration,
      headers: chapter.headers ?? {},
      thematicUnit: chapter.thematicUnit ?? undefined,
      published: true,
      _links: { bundle: { href: href } },
    });
  }
  return descriptions;
}
