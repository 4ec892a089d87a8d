import { sumBy } from 'es-toolkit';
import type { ChapterDescription } from '@/model/records/chapter';
import type { SchoolPlannedWeek, SchoolYearSegment, Syllabus, SyllabusPeriod } from '@/model/records/syllabus';
import { getYearSegment } from '@/model/tags/schoolYearSegmentUtils';
import { orderedYearTagIds, schoolYearSegmentIdByYearId } from '@/model/tags/schoolYears';
import { allPlans, getChapterIdsFromPeriods } from './chapterPlans';

export const maxPlannedWeeks = 100;
export const minPlannedWeeks = 1;

// All durations are numbers of lessons.

/** The longest that planning offers for one chapter. */
export const MAX_CHAPTER_DURATION = 24;

export function getCurrentDuration(syllabus: Pick<Syllabus, 'periods'>) {
  return sumBy(allPlans(syllabus), ({ duration }) => duration ?? 0);
}

export function getDurationByChapterId(syllabus: Pick<Syllabus, 'periods'>) {
  return Object.fromEntries(allPlans(syllabus).map(({ chapterId, duration }) => [chapterId, duration]));
}

/** Planned weeks times lessons a week. Only syllabi before 2023 fall back on the duration that they store. */
export function getExpectedDuration(
  syllabus: Pick<Syllabus, 'schoolYearId' | 'year' | 'weeklyClasses' | 'expectedDuration'>,
  plannedWeek?: Pick<SchoolPlannedWeek, 'plannedWeeksBySegmentId'> | null,
) {
  const weeks = plannedWeek?.plannedWeeksBySegmentId[schoolYearSegmentIdByYearId[syllabus.schoolYearId] ?? ''];
  const duration = weeks && syllabus.weeklyClasses && weeks * syllabus.weeklyClasses;
  return syllabus.year >= 2023 ? duration : duration || syllabus.expectedDuration;
}

interface PlannedDuration {
  expectedDuration?: number | null;
  actualDuration: number;
}

interface PlannedSegments {
  periodsWithChapters: readonly (readonly RowWithSegment[])[];
  syllabusSegment?: Pick<SchoolYearSegment, 'id'> | null;
}

interface RowWithSegment {
  chapterDescription: Pick<ChapterDescription, 'schoolYearSegmentId'>;
}

export function hasDurationWarning({ expectedDuration, actualDuration }: PlannedDuration) {
  return typeof expectedDuration === 'number' && actualDuration > expectedDuration;
}

export function hasDifferentSegmentsWarning(
  periodsWithChapters: PlannedSegments['periodsWithChapters'],
  syllabusSegment: PlannedSegments['syllabusSegment'],
) {
  if (!syllabusSegment) return false;
  return periodsWithChapters
    .flat()
    .some(({ chapterDescription }) => chapterDescription.schoolYearSegmentId !== syllabusSegment.id);
}

export function hasPlanningWarnings(planning: PlannedDuration & PlannedSegments) {
  return (
    hasDurationWarning(planning) || hasDifferentSegmentsWarning(planning.periodsWithChapters, planning.syllabusSegment)
  );
}

interface Suggestions {
  periods: readonly SyllabusPeriod[];
  schoolYearIdByChapterId: Readonly<Record<string, string | undefined>>;
  syllabusSchoolYearId: string;
}

export function countChaptersSuggestedForPreviousYears(suggestions: Suggestions) {
  return getSuggestionDistances(suggestions).filter((distance) => distance < 0).length;
}

export function countChaptersSuggestedForNextYears(suggestions: Suggestions) {
  return getSuggestionDistances(suggestions).filter((distance) => distance > 0).length;
}

/**
 * For each planned chapter with a suggested school year: how many years that is after the school year of the syllabus.
 * The number is negative if it is before.
 */
function getSuggestionDistances({ periods, schoolYearIdByChapterId, syllabusSchoolYearId }: Suggestions) {
  const ownPosition = orderedYearTagIds.indexOf(syllabusSchoolYearId);
  return getChapterIdsFromPeriods(periods)
    .map((chapterId) => schoolYearIdByChapterId[chapterId])
    .filter((schoolYearId) => schoolYearId !== undefined)
    .map((schoolYearId) => orderedYearTagIds.indexOf(schoolYearId) - ownPosition);
}

/** Whether a chapter is of another segment than the syllabus. */
export function showSuggestionWarning(
  chapterSegmentId: string | null | undefined,
  segments: readonly SchoolYearSegment[],
  syllabusSchoolYearId: string,
) {
  const syllabusSegment = getYearSegment(segments, syllabusSchoolYearId);
  const isKnown = segments.some(({ id }) => id === chapterSegmentId);
  return isKnown && syllabusSegment !== undefined && syllabusSegment.id !== chapterSegmentId;
}
