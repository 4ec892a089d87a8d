import { pluralize } from '@/common/stringUtils';
import type { StudentGroupSchedule } from '@/model/records/activity';

/** Who of a class gets an activity. */
export type Assignees = Pick<StudentGroupSchedule, 'assignedStudents' | 'wasAssignedToWholeClass'>;

/** "Para a turma inteira", "Para 3 estudantes". */
export const getAssigneesLabel = ({ assignedStudents: { length }, wasAssignedToWholeClass }: Assignees) =>
  `Para ${wasAssignedToWholeClass ? 'a turma inteira' : `${length} ${pluralize(length, 'estudante')}`}`;
