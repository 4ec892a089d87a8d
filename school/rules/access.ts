import { type Caller, notFound, type School } from '../http';
import type { StoredSyllabus } from '../state/state';
import type { WrittenActivity } from '../wire/activities';

export const isStudent = ({ membership }: Caller): boolean => membership.roles.includes('student');

/** Staff reach every class, students theirs. */
export const reachesClass = (caller: Caller, groupIds: string[]): boolean =>
  !isStudent(caller) || groupIds.some((id) => caller.membership.student_group_ids.includes(id));

/** What is kept about a student is for that student and the staff. */
export const needStudent = (caller: Caller, studentId: string): void => {
  if (isStudent(caller) && studentId !== caller.membership.id) throw notFound();
};

/** Staff see the whole school, students the syllabi of their classes. */
export const syllabiFor = ({ state }: School, caller: Caller): StoredSyllabus[] =>
  state.syllabi.filter(
    (syllabus) =>
      syllabus.organization_id === caller.membership.organization_id &&
      reachesClass(caller, syllabus.student_group_ids),
  );

/** Students reach what was given to them; teachers what is theirs or of their syllabi; coordinators all, drafts too. */
export const reachableActivitiesFor = (school: School, caller: Caller): WrittenActivity[] => {
  const me = caller.membership.id;
  if (isStudent(caller)) {
    return school.state.activities.filter(
      (activity) => !activity.is_draft && activity.start_date && activity.assigned_students.includes(me),
    );
  }
  const isCoordinator = caller.roles.includes('coordinator');
  const syllabi = syllabiFor(school, caller).filter(
    (syllabus) => isCoordinator || syllabus.teachers_membership_ids.includes(me),
  );
  const ids = new Set(syllabi.map((syllabus) => syllabus.id));
  return school.state.activities.filter(
    (activity) =>
      activity.author_id === me || ((isCoordinator || !activity.is_draft) && ids.has(activity.syllabus_id ?? '')),
  );
};

/** What stands in somebody's own lists: nobody has a colleague's draft there. */
export const activitiesFor = (school: School, caller: Caller): WrittenActivity[] =>
  reachableActivitiesFor(school, caller).filter(
    (activity) => !activity.is_draft || activity.author_id === caller.membership.id,
  );

/** The activity, if the caller may reach it. */
export const findActivity = (school: School, caller: Caller, id: string): WrittenActivity => {
  const found = reachableActivitiesFor(school, caller).find((activity) => activity.id === id);
  if (!found) throw notFound();
  return found;
};

/** Whether a period, given as two instants, touches an activity or a record of one moment. */
export const withinDates = (from: string | undefined, to: string | undefined) => {
  const min = from ? Date.parse(from) : Number.NEGATIVE_INFINITY;
  const max = to ? Date.parse(to) : Number.POSITIVE_INFINITY;
  return (start: string | null, end = start): boolean =>
    !start || !end || (Date.parse(end) >= min && Date.parse(start) < max);
};
