import type { SuggestionWithSubject } from '@/model/syllabi/suggestions';
import { createResourceJoiner } from '../resources/createResourceJoiner';
import { createResourceWrapper } from '../resources/createResourceWrapper';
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
