import { weakMapMemoize } from 'reselect';
import type { SuggestionWithSubject } from '@/model/syllabi/suggestions';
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

/** The plan from which a syllabus was made. No data when there is none. */
export const getSyllabusSuggestionFromSyllabusResourceSelector = weakMapMemoize((syllabusId: string) =>
  createResourceJoiner(
    'getSuggestionFromSyllabusSuggestionId',
    { syllabusId },
    [getSyllabusSuggestionsResource, getSyllabusResourceSelector(syllabusId)],
    (suggestions, syllabus) => suggestions.find(({ id }) => id === syllabus?.baseSuggestionId),
  ),
);
