import { getDefaultTitleFromChapter } from '@/model/activities/labels';
import type { ChapterDescription } from '@/model/records/chapter';
import type { Syllabus } from '@/model/records/syllabus';
import { getSyllabusChapterNumber } from '@/model/syllabi/chapterPlans';

/** Keyed by chapter id; undefined while the collection is not loaded. */
export type DescriptionsById = Readonly<Partial<Record<string, ChapterDescription>>> | undefined;

/** What a card of homework tells of its chapter, if that is known. */
export function getChapterOfCard(
  syllabus: Syllabus,
  descriptionsById: DescriptionsById,
  { chapterId = '', unknownTitle }: { chapterId?: string; unknownTitle: string },
) {
  const chapter = descriptionsById?.[chapterId];
  return {
    chapterNumber: getSyllabusChapterNumber(syllabus, chapterId),
    chapterTitle: chapter?.title ?? unknownTitle,
    homeworkFallbackTitle: getDefaultTitleFromChapter({ chapter }),
  };
}
