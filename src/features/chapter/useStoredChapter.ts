import { useState } from 'react';
import { getChapterFromVersionOrCollection } from '@/data/selectors/chapters';
import { useAppSelector } from '@/store/hooks';

type PlaceOfChapter = Parameters<typeof getChapterFromVersionOrCollection>[1];

/** The loaded chapter, without highlights. If an update removes the opened version, the new one is used. */
export function useStoredChapter({ collectionId, ...place }: PlaceOfChapter) {
  const [lastCollectionId, setLastCollectionId] = useState<string>();
  const chapter = useAppSelector((state) =>
    getChapterFromVersionOrCollection(state, { ...place, collectionId: collectionId ?? lastCollectionId }),
  );
  if (chapter && chapter.collectionId !== lastCollectionId) setLastCollectionId(chapter.collectionId);
  return chapter;
}
