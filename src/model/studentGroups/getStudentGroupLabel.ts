import type { StudentGroup } from '@/model/records/studentGroup';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { schoolYearSegmentIdByYearId, tagIdsYearName } from '@/model/tags/schoolYears';
import { segmentShortName } from '@/model/tags/segments';
import { getNamedYear } from '../syllabi/intervals';
import { getStudentMainStudentGroup } from './studentGroupUtils';

type Group = Pick<StudentGroup, 'name' | 'isSpecialGroup' | 'calendarYear'>;

/**
 * The name of the student's main class in the year of the interval. Without such a class, the default material of the
 * school year that they are in at that time: "Material padrão 7° ano EF".
 */
export function getStudentGroupLabel(interval: SyllabusInterval | null, joined: readonly Group[]): string | undefined {
  if (!interval) return undefined;
  const mainGroup = getStudentMainStudentGroup(joined, getNamedYear(interval));
  if (mainGroup) return mainGroup.name;
  if (!interval.schoolYearId) return undefined;
  const segment = segmentShortName[schoolYearSegmentIdByYearId[interval.schoolYearId] ?? ''];
  return ['Material padrão', tagIdsYearName[interval.schoolYearId], segment].filter(Boolean).join(' ');
}
