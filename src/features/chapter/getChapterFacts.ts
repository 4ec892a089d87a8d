import type { Chapter } from '@/model/models/Chapter';
import type { Syllabus } from '@/model/records/syllabus';
import { getYearName } from '@/model/tags/tagUtils';

/** What analytics events say about a chapter. The analytics services expect these names. */
export function getChapterFacts({ subject, title }: Chapter, syllabus?: Syllabus) {
  const year = (syllabus && getYearName(syllabus.schoolYearId)) ?? undefined;
  return { Subject: subject?.name, Syllabus: syllabus?.title, 'Chapter Title': title, Year: year, 'Year name': year };
}
