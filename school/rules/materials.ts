import type { Caller, School } from '../http';
import type { ExtraContent } from '../wire/materials';
import { reachesClass, syllabiFor } from './access';

/** Materials and announcements that the caller may see: students those for their classes. */
export const extraContentsFor = (school: School, caller: Caller): ExtraContent[] => {
  const syllabi = new Set(syllabiFor(school, caller).map((syllabus) => syllabus.id));
  return school.state.extraContents.filter(
    (material) => syllabi.has(material.syllabus_id) && reachesClass(caller, material.student_group_ids),
  );
};
