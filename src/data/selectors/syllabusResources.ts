import { createResourceWrapper } from '../resources/createResourceWrapper';

// Resources as the service sends them. Other selectors join them, such as syllabi with their subjects.

export const getSyllabiResource = createResourceWrapper('syllabiResource', {}, (state) => state.syllabiResource);

export const getSyllabusIntervalsResource = createResourceWrapper(
  'syllabusIntervalsResource',
  {},
  (state) => state.syllabusIntervalsResource,
);

export const getSubjectsResource = createResourceWrapper('subjectsResource', {}, (state) => state.subjectsResource);

export const getSchoolYearSegmentsResource = createResourceWrapper(
  'schoolYearSegmentsResource',
  {},
  (state) => state.schoolYearSegmentsResource,
);

export const getSchoolPlannedWeeksResource = createResourceWrapper(
  'schoolPlannedWeeksResource',
  {},
  (state) => state.schoolPlannedWeeksResource,
);
