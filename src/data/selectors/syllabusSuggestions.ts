import { weakMapMemoize } from 'reselect';
import { getSchoolYearIdByChapterId, type SuggestionWithSubject } from '@/model/syllabi/suggestions';
import { createResourceJoiner } from '../resources/createResourceJoiner';
import { createResourceWrapper } from '../resources/createResourceWrapper';
import { getSyllabusResourceSelector } from './syllabus';
import { getSubjectsResource } from './syllabusResources';

export const getSyllabusSuggestionsResource = createResourceWrapper(
  'syllabusSuggestionsResource',
  {},
  (state) => state.syllabusSuggestionsResource,
);

export const getSyllabusSuggestionsWithSubjectResource = createResourceJoiner(
  'getSyllabusSuggestionsWithSubjectResource',
  {},
  [getSyllabusSuggestionsResource, getSubjectsResource],
  (suggestions, subjectsById): SuggestionWithSubject[] =>
    suggestions.map((suggestion) => ({
      ...suggestion,
      subject: suggestion.subjectId ? subjectsById[suggestion.subjectId] : undefined,
    })),
);

/** The suggestion from which a syllabus was made. No data if it was made without one. */
export const getSyllabusSuggestionFromSyllabusResourceSelector = weakMapMemoize((syllabusId: string) =>
  createResourceJoiner(
    'getSuggestionFromSyllabusSuggestionId',
    { syllabusId },
    [getSyllabusSuggestionsResource, getSyllabusResourceSelector(syllabusId)],
    (suggestions, syllabus) => suggestions.find(({ id }) => id === syllabus?.baseSuggestionId),
  ),
);

/** For each chapter of the suggestion from which a syllabus was made: the school year that it is suggested for. */
export const getSchoolYearIdByChapterIdFromSyllabusResourceSelector = weakMapMemoize((syllabusId: string) =>
  createResourceJoiner(
    'getSchoolYearIdByChapterIdResourceFromSyllabus',
    { syllabusId },
    [getSyllabusSuggestionsResource, getSyllabusResourceSelector(syllabusId)],
    (suggestions, syllabus) =>
      getSchoolYearIdByChapterId(suggestions, syllabus?.baseSuggestionId, syllabus?.schoolYearId ?? ''),
  ),
);
