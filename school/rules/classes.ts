import { isEqual } from 'es-toolkit';

import { instant } from '../dates';
import type { School } from '../http';
import type { Membership, State } from '../state/state';
import type { StudentGroup } from '../wire/people';

type NamedClass = { student_group_id?: string | null; tag_ids?: string[] | null };

/** The class that a record names by its id, or by its tags alone. */
export const classOf = (
  { studentGroups }: State,
  { student_group_id, tag_ids }: NamedClass,
): StudentGroup | undefined =>
  studentGroups.find((group) =>
    student_group_id ? group.id === student_group_id : isEqual(new Set(group.tag_ids), new Set(tag_ids)),
  );

/** A main class of this year, of which a student has one; special classes come on top. */
export const isMainClass = (school: School, group: StudentGroup): boolean =>
  !group.is_special_group && group.calendar_year === school.now().getFullYear();

export const joinClass = (school: School, membership: Membership, group: StudentGroup): void => {
  if (isMainClass(school, group)) {
    const left = school.state.studentGroups.filter((one) => isMainClass(school, one)).map((one) => one.id);
    membership.student_group_ids = membership.student_group_ids.filter((id) => !left.includes(id));
    membership.tag_ids = group.tag_ids;
    membership.main_student_group_edited_at = instant(school.now());
  }
  if (!membership.student_group_ids.includes(group.id)) membership.student_group_ids.push(group.id);
};
