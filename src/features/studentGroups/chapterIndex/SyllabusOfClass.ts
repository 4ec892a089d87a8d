/*
 * Combines a syllabus with selected joined fields and a required colour.
 */
import type { JoinedSyllabus, Syllabus } from '@/model/records/syllabus';

export type SyllabusOfClass = Syllabus &
  Pick<JoinedSyllabus, 'mainSubject' | 'studentGroupsFromStudentGroupIds' | 'subjects'> & { color: string };
