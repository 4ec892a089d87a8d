import { createResourceWrapper } from '../resources/createResourceWrapper';

// As the service sends them; the files beside this one join them.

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
