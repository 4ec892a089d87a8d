import type { ChapterSummary } from '@/model/records/studentGroup';

/** The summary of a chapter without progress, activities or materials. */
export const emptySummary: Omit<ChapterSummary, 'chapterId' | 'syllabusId'> = {
  chapterProgresses: [],
  chapterRated: false,
  homeworkIds: [],
  homeworkSummaries: [],
  assignmentIds: [],
  assignmentSummaries: [],
  extraContentIds: [],
  extraContentSummaries: [],
  newExtraContentIds: [],
};
