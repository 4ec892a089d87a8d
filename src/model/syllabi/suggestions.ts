import { mapValues, uniq } from 'es-toolkit';
import type { ChapterDescription } from '@/model/records/chapter';
import type { SchoolYearSegment, SubjectData, SyllabusSuggestion } from '@/model/records/syllabus';
import { getSchoolYearSegmentColor } from '@/model/tags/schoolYearSegmentUtils';
import { yearTagIds } from '@/model/tags/schoolYears';
import { getSchoolYearTagColor, getYearName } from '@/model/tags/tagUtils';
import { showSuggestionWarning } from './durations';

export interface SuggestionWithSubject extends SyllabusSuggestion {
  /** Undefined when the subject is not known. */
  subject: SubjectData | undefined;
}

interface SubjectWithSuggestedChapters extends SubjectData {
  chapterIds: string[];
}

/** The suggestions of the collection that propose at least one chapter for the school year. */
export function getSchoolYearSuggestions<S extends SyllabusSuggestion>(
  suggestions: readonly S[],
  schoolYearId: string,
  collectionId: string,
) {
  return suggestions.filter(
    (suggestion) =>
      suggestion.collectionId === collectionId && suggestion.chapterDurationsBySchoolYearId[schoolYearId]?.length,
  );
}

/** Each subject once, in the order of the suggestions. A suggestion of an unknown subject is left out. */
export function getSubjectsWithSuggestedChapters(
  suggestions: readonly SuggestionWithSubject[],
  schoolYearId: string,
  collectionId: string,
): SubjectWithSuggestedChapters[] {
  const subjectsById = new Map<string, SubjectWithSuggestedChapters>();
  for (const { subject, chapterDurationsBySchoolYearId } of getSchoolYearSuggestions(
    suggestions,
    schoolYearId,
    collectionId,
  )) {
    if (!subject) continue;
    const chapterIds = (chapterDurationsBySchoolYearId[schoolYearId] ?? []).map(({ chapterId }) => chapterId);
    const known = subjectsById.get(subject.id)?.chapterIds ?? [];
    subjectsById.set(subject.id, { ...subject, chapterIds: uniq([...known, ...chapterIds]) });
  }
  return [...subjectsById.values()];
}

/**
 * The school year for which each chapter is proposed by the suggestion that the plan was made from. Of several years,
 * that of the syllabus counts, else the first that is not "Pré-Vestibular". Undefined for a chapter that is proposed
 * for "Pré-Vestibular" alone.
 */
export function getSchoolYearIdByChapterId(
  suggestions: readonly SyllabusSuggestion[],
  baseSuggestionId: string | null | undefined,
  syllabusSchoolYearId: string,
): Record<string, string | undefined> {
  const base = suggestions.find(({ id }) => id === baseSuggestionId);
  const yearIds: Record<string, string[]> = {};
  for (const [yearId, chapters] of Object.entries(base?.chapterDurationsBySchoolYearId ?? {})) {
    for (const { chapterId } of chapters) yearIds[chapterId] = [...(yearIds[chapterId] ?? []), yearId];
  }
  return mapValues(yearIds, (ids) =>
    ids.includes(syllabusSchoolYearId) ? syllabusSchoolYearId : ids.find((id) => id !== yearTagIds['Pré-Vestibular']),
  );
}

/** The number of lessons proposed for each chapter. If school years have different numbers, the last one counts. */
export const getDurationByChapterId = ({ chapterDurationsBySchoolYearId }: SyllabusSuggestion) =>
  Object.fromEntries(
    Object.values(chapterDurationsBySchoolYearId)
      .flat()
      .map(({ chapterId, duration }) => [chapterId, duration]),
  );

export interface SuggestionLabel {
  text: string;
  color: string | undefined;
  /** The chapter is of another segment than the plan. */
  showWarning: boolean;
}

export interface LabelSource {
  schoolYearIdByChapterId: Readonly<Record<string, string | undefined>>;
  segments: readonly SchoolYearSegment[];
  syllabusSchoolYearId: string;
}

/** How a chapter fits the school year of a plan that was made from a suggestion. */
export function getSuggestionLabel(
  { id, schoolYearSegmentId }: Pick<ChapterDescription, 'id' | 'schoolYearSegmentId'>,
  { schoolYearIdByChapterId, segments, syllabusSchoolYearId }: LabelSource,
): SuggestionLabel {
  const yearId = schoolYearIdByChapterId[id];
  const segment = segments.find((one) => one.id === schoolYearSegmentId);
  const showWarning = showSuggestionWarning(schoolYearSegmentId, segments, syllabusSchoolYearId);
  if (yearId) {
    return {
      text: `Sugestão - ${getYearName(yearId)}`,
      color: getSchoolYearTagColor(yearId) ?? undefined,
      showWarning,
    };
  }
  return {
    text: segment ? `Opcional - ${segment.shortName}` : 'Opcional',
    color: getSchoolYearSegmentColor(schoolYearSegmentId ?? ''),
    showWarning,
  };
}
