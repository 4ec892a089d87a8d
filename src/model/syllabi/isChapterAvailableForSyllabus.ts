import { finalSegmentIds } from '@/model/tags/segments';

/** Plans of the later school years take no chapter of the early ones. All others take any. */
export const isChapterAvailableForSyllabus = (
  chapterSegmentId: string | null | undefined,
  syllabusSegmentId: string | undefined,
) => !finalSegmentIds.includes(syllabusSegmentId ?? '') || finalSegmentIds.includes(chapterSegmentId ?? '');
