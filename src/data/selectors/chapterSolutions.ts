import type { AppState } from '@/store/appReducer';

type PlaceOfChapter = { chapterId: string } & ({ syllabusId: string } | { collectionId: string });

/** By exercise id, for `fillWithSolution`. They come after the chapter, for each syllabus, and by collection for previews. */
export const getChapterSolutions = (state: AppState, { chapterId, ...place }: PlaceOfChapter) =>
  state.chapterExerciseSolutions[`${'syllabusId' in place ? place.syllabusId : place.collectionId}-${chapterId}`]?.data;
