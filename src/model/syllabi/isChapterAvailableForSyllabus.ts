import { finalSegmentIds } from '@/model/tags/segments';

/** Plans of the segment group "final" take only chapters of that group. All other plans take any chapter. */
export const isChapterAvailableForSyllabus = (
  chapterSegmentId: string | null | undefined,
  syllabusSegmentId: string | undefined,
) => !finalSegmentIds.includes(syllabusSegmentId ?? '') || finalSegmentIds.includes(chapterSegmentId ?? '');
