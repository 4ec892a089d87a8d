import { currentYear } from '@/common/dateUtils';
import type { User } from '@/model/models/User';
import type { Syllabus } from '@/model/records/syllabus';

export function isSyllabusReadOnly({ year }: Pick<Syllabus, 'year'>, user: User) {
  return user.isCoordinator() || year < currentYear();
}

/** Whether chapters can't be moved or removed. The answer is the same as for all other changes of the plan. */
export const isSyllabusChapterSequenceFixed = isSyllabusReadOnly;
