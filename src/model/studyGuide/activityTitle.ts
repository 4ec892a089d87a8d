import { padDigits } from '@/common/stringUtils';
import type { Syllabus } from '@/model/records/syllabus';
import { getSyllabusChapterNumber } from '@/model/syllabi/chapterPlans';

type PlannedSyllabus = Pick<Syllabus, 'id' | 'title' | 'collectionId' | 'periods'>;

export type ChapterTitles = Readonly<
  Record<string, { chapterDescriptions: readonly { id: string; title?: string | null }[] }>
>;

/** "[Biologia] Cap. 07 - Células"; null for a chapter that cannot be opened, since it has left its book or its plan. */
export function getActivityTitle(
  chapterId: string,
  syllabusId: string,
  syllabi: readonly PlannedSyllabus[],
  collectionsById: ChapterTitles,
): string | null {
  const syllabus = syllabi.find(({ id }) => id === syllabusId);
  const number = syllabus ? getSyllabusChapterNumber(syllabus, chapterId) : 0;
  if (!syllabus || !number) return null;
  const chapter = collectionsById[syllabus.collectionId]?.chapterDescriptions.find(({ id }) => id === chapterId);
  return chapter ? `[${syllabus.title}] Cap. ${padDigits(number, 2)} - ${chapter.title}` : null;
}

export function getSyllabusAndChapterNames(title: string) {
  const [syllabus = '', chapterName = ''] = title.split('] ');
  return { syllabusName: syllabus.slice(1), chapterName };
}
