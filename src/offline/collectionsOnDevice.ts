import { logError } from '@/common/reports/log';
import type { ChapterDescription } from '@/model/records/chapter';
import * as files from '@/platform/files/files';
import { findRecord } from './chapterCache';
import { chaptersFolder, collectionsFolder } from './chapterFiles';
import type { ListedCollection } from './listedCollections';
import { readChapterOnDevice } from './loadChapterForCollection';

/** For when the school's own list is lost. Nothing on the device tells their names. */
export async function listCollectionsOnDevice(): Promise<ListedCollection[]> {
  const ids = await files.list(collectionsFolder);
  return Promise.all(
    ids.map(async (id) => ({ id, displayName: '', chapterIds: await files.list(chaptersFolder(id)) })),
  );
}

/** What the chapters' own files tell, for when the index of their collection is lost. */
export async function describeChaptersOnDevice(collectionId: string, wantedIds: string[]) {
  const descriptions: ChapterDescription[] = [];
  for (const id of await files.list(chaptersFolder(collectionId))) {
    const chapter = wantedIds.includes(id) && (await readChapterOnDevice({ id, collectionId }).catch(logError));
    if (!chapter) continue;
    const { versionId, title, thumbnail, pinned, bnccSkillIds, classifications, schoolYearSegmentId } = chapter;
    descriptions.push({
      ...{ id, collectionId, versionId, title, thumbnail, pinned, bnccSkillIds, classifications, schoolYearSegmentId },
      description: chapter.description,
      duration: chapter.duration,
      headers: chapter.headers ?? {},
      thematicUnit: chapter.thematicUnit ?? undefined,
      published: true,
      _links: { bundle: { href: findRecord({ id, collectionId })?.href ?? '' } },
    });
  }
  return descriptions;
}
