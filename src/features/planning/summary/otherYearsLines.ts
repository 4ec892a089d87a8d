import type { SyllabusPeriod } from '@/model/records/syllabus';
import { countChaptersSuggestedForNextYears, countChaptersSuggestedForPreviousYears } from '@/model/syllabi/durations';
import { getSchoolYearKindName, getYearName, isSchoolYearOther } from '@/model/tags/tagUtils';

/** "3 capítulos são de anos abaixo do 6° ano", and the same for higher ones. Empty for classes of several years. */
export function getOtherYearsLines(
  periods: readonly SyllabusPeriod[],
  schoolYearIdByChapterId: Readonly<Record<string, string | undefined>>,
  syllabusSchoolYearId: string,
) {
  if (isSchoolYearOther(syllabusSchoolYearId)) return [];
  const suggestions = { periods, schoolYearIdByChapterId, syllabusSchoolYearId };
  const kind = getSchoolYearKindName(syllabusSchoolYearId);
  const article = kind === 'série' ? 'a' : 'o';
  const oneChapter = ` capítulo é de um${article === 'a' ? 'a' : ''} ${kind} `;
  return [
    { count: countChaptersSuggestedForPreviousYears(suggestions), direction: 'abaixo' },
    { count: countChaptersSuggestedForNextYears(suggestions), direction: 'acima' },
  ]
    .filter(({ count }) => count > 0)
    .map(({ count, direction }) => ({
      count,
      chapters: count === 1 ? oneChapter : ` capítulos são de ${kind}s `,
      where: `${direction} d${article} ${getYearName(syllabusSchoolYearId)}`,
    }));
}
