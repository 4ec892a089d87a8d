import { getReadersChapter } from '@/data/selectors/highlights/readersHighlights';
import { getSyllabusResourceSelector } from '@/data/selectors/syllabus';
import { useAppSelector } from '@/store/hooks';
import { useStoredChapter } from '../useStoredChapter';

export interface PlaceOfChapter {
  chapterId: string;
  /** This version is looked for first, in whichever collection. */
  versionId?: string;
  /** If absent, that of the syllabus counts. */
  collectionId?: string;
  /** Absent in previews of a chapter that is in no plan. */
  syllabusId?: string;
}

/** `marked` is the chapter with its highlights. This hook loads nothing: whatever opens the screen has to do that. */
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
