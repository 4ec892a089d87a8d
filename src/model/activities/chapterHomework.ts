import { orderBy } from 'es-toolkit';
import { pluralize } from '@/common/stringUtils';
import type { Activity } from '@/model/records/activity';
import type { TagsById } from '@/model/tags/tagUtils';
import { wasPartiallyAssigned } from './kinds';
import { getOrdinalSchoolYearName, getSchoolClassName } from './labels';

/** Drafts first, then open homework, the nearest end first, then closed homework, the latest end first. */
export const sortChapterHomework = <A extends Activity>(homeworks: readonly A[]): A[] =>
  orderBy(
    homeworks,
    [
      ({ isDraft }) => !isDraft,
      ({ hasExceededDeadline }) => hasExceededDeadline,
      ({ endDate, hasExceededDeadline }) => (hasExceededDeadline ? -1 : 1) * (endDate?.getTime() ?? Infinity),
    ],
    ['asc', 'asc', 'asc'],
  );

/** "6° A - para a turma inteira". */
export function getHomeworkClassLabel(homework: Activity, tagsById: TagsById): string {
  const count = homework.assignedStudents?.length ?? 0;
  const whom = wasPartiallyAssigned(homework)
    ? `direcionada para ${count} ${pluralize(count, 'estudante')}`
    : 'para a turma inteira';
  const className = [getOrdinalSchoolYearName(homework, tagsById), getSchoolClassName(homework, tagsById)];
  return `${className.filter(Boolean).join(' ')} - ${whom}`;
}
