import { currentYear } from '@/common/dateUtils';
import type { User } from '@/model/models/User';
import type { Syllabus } from '@/model/records/syllabus';

export function isSyllabusReadOnly({ year }: Pick<Syllabus, 'year'>, user: User) {
  return user.isCoordinator() || year < currentYear();
}

/** Whether chapters may be moved and removed is asked apart from changes of duration, though the answer is the same. */
export const isSyllabusChapterSequenceFixed = isSyllabusReadOnly;
