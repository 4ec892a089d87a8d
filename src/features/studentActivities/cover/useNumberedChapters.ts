import { getCollectionChapterDescriptionsByChapterId } from '@/data/selectors/collections';
import type { NumberedChapter } from '@/model/activities/labels';
import type { Activity } from '@/model/records/activity';
import type { Syllabus } from '@/model/records/syllabus';
import { getChaptersTitleAndNumberInSyllabus } from '@/model/syllabi/chapterPlans';
import { useAppSelector } from '@/store/hooks';

const hasTitle = (chapter: Partial<NumberedChapter>): chapter is NumberedChapter => chapter.title !== undefined;

/** The chapters of an activity. None when one of them is not known: the others alone would mislead. */
export function useNumberedChapters(
  { chapterIds }: Activity,
  syllabus: Pick<Syllabus, 'collectionId' | 'periods'>,
): NumberedChapter[] {
  const descriptionsById = useAppSelector((state) => getCollectionChapterDescriptionsByChapterId(state, syllabus));
  const chapters = getChaptersTitleAndNumberInSyllabus(syllabus, descriptionsById ?? {}, chapterIds);
  return chapters.every(hasTitle) ? chapters : [];
}
