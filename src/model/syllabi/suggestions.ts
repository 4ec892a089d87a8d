import { uniq } from 'es-toolkit';
import type { SubjectData, SyllabusSuggestion } from '@/model/records/syllabus';

export interface SuggestionWithSubject extends SyllabusSuggestion {
  /** Undefined when the subject is not known. */
  subject: SubjectData | undefined;
}

interface SubjectWithSuggestedChapters extends SubjectData {
  chapterIds: string[];
}

/** Those of the collection that propose a chapter for the school year. */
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

/** Each subject once, in the order of the suggestions. One whose subject is not known is left out. */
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
