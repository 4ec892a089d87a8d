import { useState } from 'react';
import { getChapterFromVersionOrCollection } from '@/data/selectors/chapters';
import { getReadersChapter } from '@/data/selectors/highlights/readersHighlights';
import { getSyllabusResourceSelector } from '@/data/selectors/syllabus';
import { useAppSelector } from '@/store/hooks';

export interface PlaceOfChapter {
  chapterId: string;
  /** Looked for first, in whichever collection. */
  versionId?: string;
  /** Unless told, that of the syllabus. */
  collectionId?: string;
  /** Absent in previews. */
  syllabusId?: string;
}

/** The chapter as it was loaded and with its marks, once whoever opens it has it in the store. */
export function useOpenChapter({ chapterId, versionId, syllabusId, ...given }: PlaceOfChapter) {
  const syllabus = useAppSelector((state) =>
    syllabusId ? getSyllabusResourceSelector(syllabusId)(state).data : undefined,
  );
  // An update takes the version away that the screen was opened with.
  const [lastCollectionId, setLastCollectionId] = useState<string>();
  const collectionId = given.collectionId ?? syllabus?.collectionId ?? lastCollectionId;
  const place = { chapterId, versionId, collectionId, syllabusId };

  const chapter = useAppSelector((state) => getChapterFromVersionOrCollection(state, place));
  const marked = useAppSelector((state) => getReadersChapter(state, place));
  if (chapter && chapter.collectionId !== lastCollectionId) setLastCollectionId(chapter.collectionId);
  return { chapter, marked, syllabus };
}
