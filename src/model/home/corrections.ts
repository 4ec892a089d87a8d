import { orderBy, partition } from 'es-toolkit';
import type { Activity, ClassroomActivityReport } from '@/model/records/activity';
import type { StudentGroup } from '@/model/records/studentGroup';
import { getStudentGroupShortName, getUnitTags, isSchoolUnitTag, type TagsById } from '@/model/tags/tagUtils';

type Reports = ClassroomActivityReport[];
type StudentGroupsById = Readonly<Record<string, StudentGroup>>;

/** The activities to correct, and those fully graded: each list begins with the latest deadline. */
export function splitByCorrection(reports: Reports) {
  const latestFirst = orderBy(reports, [({ endDate }) => endDate?.getTime() ?? 0], ['desc']);
  const [teacherActivitiesFullyGraded, teacherActivitiesToCorrect] = partition(
    latestFirst,
    ({ isFullyGraded }) => isFullyGraded === true,
  );
  return { teacherActivitiesToCorrect, teacherActivitiesFullyGraded };
}

/** Undefined where all classes belong to one unit. */
export function getSchoolUnitName({ tagIds }: Pick<Activity, 'tagIds'>, tagsById: TagsById, isSchoolChain: boolean) {
  // Without ids `getUnitTags` would give every unit of the organisation.
  return isSchoolChain && tagIds?.length ? getUnitTags(tagsById, tagIds).at(-1)?.name : undefined;
}

/** The name of the class as the activity's card shows it. If the class was deleted, the activity's tags name it. */
export function getCardStudentGroupName(
  { tagIds, studentGroupId }: Pick<Activity, 'tagIds' | 'studentGroupId'>,
  tagsById: TagsById,
  studentGroupsById: StudentGroupsById,
) {
  const tags = (tagIds ?? []).flatMap((id) => tagsById[id] ?? []).filter((tag) => !isSchoolUnitTag(tag));
  return getStudentGroupShortName(tags, studentGroupId ? studentGroupsById[studentGroupId] : null);
}

export interface FilterOption {
  id: string;
  title: string;
}

type NameOf = (activity: Activity) => string | null | undefined;

const unitNameOf =
  (tagsById: TagsById): NameOf =>
  (activity) =>
    getSchoolUnitName(activity, tagsById, true);

const studentGroupNameOf =
  (tagsById: TagsById, studentGroupsById: StudentGroupsById): NameOf =>
  (activity) =>
    activity.studentGroupId && getCardStudentGroupName(activity, tagsById, studentGroupsById);

/** Names are the ids: two classes of one name are one option. */
function getOptions(reports: Reports, nameOf: NameOf): FilterOption[] {
  const names = new Set(reports.flatMap(({ activity }) => nameOf(activity) || []));
  return [...names].sort((one, other) => one.localeCompare(other)).map((name) => ({ id: name, title: name }));
}

/** Without a selection every report passes; with one, a report without a name does not. */
function filterByName(reports: Reports, selectedIds: string[], nameOf: NameOf) {
  if (selectedIds.length === 0) return reports;
  return reports.filter(({ activity }) => selectedIds.includes(nameOf(activity) ?? ''));
}

export const getSchoolUnitFilterOptions = (reports: Reports, tagsById: TagsById) =>
  getOptions(reports, unitNameOf(tagsById));

export const getStudentGroupFilterOptions = (
  reports: Reports,
  tagsById: TagsById,
  studentGroupsById: StudentGroupsById,
) => getOptions(reports, studentGroupNameOf(tagsById, studentGroupsById));

export const filterBySchoolUnits = (reports: Reports, selectedIds: string[], tagsById: TagsById) =>
  filterByName(reports, selectedIds, unitNameOf(tagsById));

export const filterByStudentGroups = (
  reports: Reports,
  selectedIds: string[],
  tagsById: TagsById,
  studentGroupsById: StudentGroupsById,
) => filterByName(reports, selectedIds, studentGroupNameOf(tagsById, studentGroupsById));
