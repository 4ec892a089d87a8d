import type { ChapterSummary } from '@/model/records/studentGroup';

/** Of a chapter on which nothing hangs yet. */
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
