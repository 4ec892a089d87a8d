import { difference, union } from 'es-toolkit';
import type { PreviouslyStudiedChapter } from '@/model/records/studentGroup';

/** Which chapters of a newer collection replace some chapters of an older one. */
export interface CollectionChapterMapping {
  sourceCollectionId: string;
  sourceChapterIds: readonly string[];
  destinationCollectionId: string;
  destinationChapterIds: readonly (string | ConditionalChapter)[];
}

interface ConditionalChapter {
  id: string;
  /**
   * Each list holds places in `sourceChapterIds`, counted from 1. This chapter counts as studied only if all chapters
   * of at least one list were studied.
   */
  ifSourceContainsOneOf?: readonly (readonly number[])[];
}

/**
 * The chapters of the target collection that replace those studied in older collections. `orderedCollectionIds` begins
 * with the oldest.
 */
export function mapChaptersBetweenCollections(
  orderedCollectionIds: readonly string[],
  studiedChapters: readonly PreviouslyStudiedChapter[],
  mappings: readonly CollectionChapterMapping[],
  targetCollectionId: string,
): Set<string> {
  const older = orderedCollectionIds.slice(0, Math.max(0, orderedCollectionIds.indexOf(targetCollectionId)));
  return new Set(
    older.reduce<string[]>((chapterIds, from, index) => {
      const studied = studiedChapters.flatMap((one) => (one.collectionId === from ? one.chapterId : []));
      const to = orderedCollectionIds[index + 1];
      const onTheWay = mappings.filter((one) => one.sourceCollectionId === from && one.destinationCollectionId === to);
      return mapToNext(union(chapterIds, studied), onTheWay);
    }, []),
  );
}

/** A chapter that no mapping names keeps its id. */
function mapToNext(chapterIds: readonly string[], mappings: readonly CollectionChapterMapping[]) {
  const changes = mappings
    .filter(({ sourceChapterIds }) => sourceChapterIds.some((id) => chapterIds.includes(id)))
    .map(({ sourceChapterIds, destinationChapterIds }) => {
      const isStudied = (place: number) => chapterIds.includes(sourceChapterIds[place - 1] ?? '');
      const next = destinationChapterIds.flatMap((chapter) => {
        if (typeof chapter === 'string') return chapter;
        const { id, ifSourceContainsOneOf: choices } = chapter;
        return !choices || choices.some((places) => places.every(isStudied)) ? id : [];
      });
      return { added: difference(next, chapterIds), removed: difference(sourceChapterIds, next) };
    });
  const removed = changes.flatMap((one) => one.removed);
  const added = changes.flatMap((one) => one.added);
  return union(difference(chapterIds, removed), added);
}
