import { getReadersChapter } from '@/data/selectors/highlights/readersHighlights';
import { getSyllabusResourceSelector } from '@/data/selectors/syllabus';
import { useAppSelector } from '@/store/hooks';
import { useStoredChapter } from '../useStoredChapter';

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
  const place = { chapterId, versionId, collectionId: given.collectionId ?? syllabus?.collectionId };
  const chapter = useStoredChapter(place);
  const marked = useAppSelector((state) =>
    getReadersChapter(state, { ...place, collectionId: place.collectionId ?? chapter?.collectionId, syllabusId }),
  );
  return { chapter, marked, syllabus };
}
