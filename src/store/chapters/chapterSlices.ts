import { chapterExerciseSolutions } from './chapterExerciseSolutions';
import { chapterDownloadProgressesByCollection, chaptersByCollection } from './chapterLoads';
import { chapterProgressSlices } from './chapterProgress';
import { chapterSummariesResource, syllabusChapterSummariesResource } from './chapterSummaries';
import { chapterSync } from './chapterSync';

export const chapterSlices = {
  ...chapterProgressSlices,
  chapterDownloadProgressesByCollection,
  chapterExerciseSolutions,
  chaptersByCollection,
  chapterSummariesResource,
  chapterSync,
  syllabusChapterSummariesResource,
};
