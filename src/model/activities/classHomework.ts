import { compact, sortBy, union } from 'es-toolkit';
import { joinWords, pluralize } from '@/common/stringUtils';
import { uuidOf } from '@/common/uuidOf';
import type { activitiesAdapter } from '@/model/adapters/activitiesAdapter';
import type { Activity } from '@/model/records/activity';

/** The id of the homework that a class gets from a draft. Every device makes the same id, so no class gets it twice. */
export const getIdInClass = (draftId: string, studentGroupId: string) => uuidOf(`${draftId} ${studentGroupId}`);

export interface PlaceInClass {
  draftId: string;
  studentGroupId: string;
  idInClass: string;
}

/** What a teacher has given to a class, or taken from it. */
export interface HomeworkStep extends PlaceInClass {
  /** The homework in the form in which it is sent; null where it was taken away. */
  homework: ReturnType<typeof activitiesAdapter.serialize> | null;
  /**
   * Fingerprints of the given draft and of its earlier versions. If the draft still matches one of them, it is deleted
   * once the class has the homework.
   */
  ofDraft?: string[];
  /** Set once the teacher was told that the class has got the homework, though saving it had seemed to fail. */
  isTold?: boolean;
}

/** "6º A e 6º C já receberam". */
export const describeHolders = (classNames: readonly string[]) =>
  `${joinWords(classNames)} já ${pluralize(classNames.length, 'recebeu', 'receberam')}`;

/** Finds the homework that a class has got from a draft, whichever device gave it. */
export function findInClass<A extends Activity>(activities: readonly A[], place: PlaceInClass) {
  const { draftId, studentGroupId, idInClass } = place;
  // On a computer, the draft itself becomes the homework of the first class, and keeps its id. Another device may have
  // deleted the homework and given it again: its new id is then made from the old one.
  const ids = [idInClass, draftId, getIdInClass(idInClass, studentGroupId)];
  return activities.find((one) => ids.includes(one.id) && !one.isDraft && one.studentGroupId === studentGroupId);
}

/** Joins homework with what another device has given to the class: no student loses it, and nobody gets less time. */
export function addToHeld<A extends Activity>(activity: A, held: Activity): A {
  const inOrder = (dates: (Date | null)[]) => sortBy(compact(dates), [Number]);
  return {
    ...activity,
    startDate: inOrder([activity.startDate, held.startDate])[0] ?? null,
    endDate: inOrder([activity.endDate, held.endDate]).at(-1) ?? null,
    assignedStudents: union(activity.assignedStudents ?? [], held.assignedStudents ?? []),
    wasAssignedToWholeClass: activity.wasAssignedToWholeClass || held.wasAssignedToWholeClass,
  };
}
