import { sortBy, union } from 'es-toolkit';
import { md5 } from 'js-md5';
import type { Activity } from '@/model/records/activity';

/**
 * The id that the homework made of a draft has in one class, as a version-4 UUID. It is the same on each device and at each
 * press, so no class can have the homework twice.
 */
export const getIdInClass = (draftId: string, studentGroupId: string) =>
  md5(`${draftId} ${studentGroupId}`).replace(/^(.{8})(.{4}).(.{3}).(.{3})(.{12})$/, '$1-$2-4$3-a$4-$5');

interface Place {
  draftId: string;
  studentGroupId: string;
  /** Where it has another one than it would get now. */
  idInClass?: string;
}

/** What a class has got of a draft, from whatever device. */
export function findInClass<A extends Activity>(
  activities: readonly A[],
  { draftId, studentGroupId, ...place }: Place,
) {
  const { idInClass = getIdInClass(draftId, studentGroupId) } = place;
  // A computer gives the first class the draft itself. Where one was deleted, another device may have given the next.
  const ids = [idInClass, draftId, getIdInClass(idInClass, studentGroupId)];
  return activities.find((one) => ids.includes(one.id) && !one.isDraft && one.studentGroupId === studentGroupId);
}

/** Given once more to a class that has it: nobody there loses it, or a day of it. */
export const addToHeld = (activity: Activity, held: Activity): Activity => {
  const inOrder = (name: 'startDate' | 'endDate') =>
    sortBy(
      [activity[name], held[name]].flatMap((date) => date ?? []),
      [Number],
    );
  return {
    ...activity,
    startDate: inOrder('startDate')[0] ?? null,
    endDate: inOrder('endDate').at(-1) ?? null,
    assignedStudents: union(activity.assignedStudents ?? [], held.assignedStudents ?? []),
    wasAssignedToWholeClass: activity.wasAssignedToWholeClass || held.wasAssignedToWholeClass,
  };
};
