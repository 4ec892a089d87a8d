import type { JoinedSyllabus, Syllabus } from '@/model/records/syllabus';
import { getSyllabusSubjectNamesForLogging } from '@/model/syllabi/presentation';

/** What analytics events say about a syllabus. */
export const getSyllabusFacts = (syllabus: Pick<Syllabus, 'id' | 'title'> & Pick<JoinedSyllabus, 'subjects'>) => ({
  Subject: getSyllabusSubjectNamesForLogging(syllabus),
  Syllabus: syllabus.title,
  'Syllabus ID': syllabus.id,
});
