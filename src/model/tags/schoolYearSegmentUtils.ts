import type { SchoolYearSegment, Syllabus } from '@/model/records/syllabus';
import { schoolYearIdsBySegmentShortNames, schoolYearSegmentIdByYearId, tagIdsOrdinalYearNumber } from './schoolYears';
import { elementarySchoolSegmentId, highSchoolSegmentId, initialSegmentIds, segmentShortName } from './segments';

export function getYearSegment(segments: readonly SchoolYearSegment[], schoolYearId: string) {
  return segments.find(({ schoolYearIds }) => schoolYearIds.includes(schoolYearId));
}

/** Whether the school year belongs to infant education or to the early primary years. */
export function isSchoolYearFromInitialSegment(schoolYearId: string) {
  return initialSegmentIds.includes(schoolYearSegmentIdByYearId[schoolYearId] ?? '');
}

/**
 * Tells which groups of school years the syllabi cover. "Turmas Mistas - EFAI", "Turmas Mistas - EFAF" and multigrade
 * classes belong to none of these groups.
 */
export function getSchoolYearSegmentsFromSyllabi(syllabi: readonly Pick<Syllabus, 'schoolYearId'>[] = []) {
  const hasYearOf = (group: string) =>
    syllabi.some(({ schoolYearId }) => schoolYearIdsBySegmentShortNames[group]?.includes(schoolYearId));
  return {
    hasChildSchool: hasYearOf('EI'),
    hasFund1to5: hasYearOf('EF1-5'),
    hasFund6n7: hasYearOf('EF6-7'),
    hasFund8n9: hasYearOf('EF8-9'),
    hasHighSchool: hasYearOf('EM'),
  };
}

export function getSchoolYearSegmentColor(segmentId: string) {
  if (segmentId === elementarySchoolSegmentId) return '#E88124';
  if (segmentId === highSchoolSegmentId) return '#D52A9F';
  return undefined;
}

/** "6° EF"; empty parts for a year without a label or a segment. */
export const getSchoolYearInfo = (schoolYearId = '') =>
  [
    tagIdsOrdinalYearNumber[schoolYearId] ?? '',
    segmentShortName[schoolYearSegmentIdByYearId[schoolYearId] ?? ''] ?? '',
  ].join(' ');
