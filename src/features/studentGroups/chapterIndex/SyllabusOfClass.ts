import type { JoinedSyllabus, Syllabus } from '@/model/records/syllabus';

/** As the syllabi of an interval are joined. */
export type SyllabusOfClass = Syllabus &
  Pick<JoinedSyllabus, 'mainSubject' | 'studentGroupsFromStudentGroupIds' | 'subjects'> & { color: string };
