/*
 * Finds, groups and names classes in plain records, and keeps no state of its own. The functions
 * derive new lists or values and leave the groups they are given unchanged. A main class is a
 * group that is not special and whose calendar year equals the year asked for; the functions for
 * the current year read the clock when they are called. Names pass through `getNameWithUnit`
 * wherever a school unit has to be added.
 */
import { countBy, groupBy, uniq, uniqBy } from 'es-toolkit';
import { currentYear, now } from '@/common/dateUtils';
import { notEmpty } from '@/common/utils';
import type { User } from '@/model/models/User';
import type { Classroom, StudentGroup } from '@/model/records/studentGroup';
import type { Syllabus, SyllabusInterval } from '@/model/records/syllabus';
import { getCurrentSyllabusInterval, isSyllabusIntervalFromCurrentYear } from '@/model/syllabi/intervals';
import type { TagsById } from '@/model/tags/tagUtils';

type StudentGroupsById = Readonly<Record<string, StudentGroup>>;
/**
 * Only these two fields decide whether a group is a main class. The functions below are generic
 * over them, so a caller gets back its own, richer type.
 */
type MainClassFields = Pick<StudentGroup, 'isSpecialGroup' | 'calendarYear'>;

/**
 * 604,800,000 milliseconds. The check at the end of the module uses `<=`, so an edit exactly this
 * old still counts as recent.
 */
const recentlyEditedMs = 7 * 24 * 60 * 60 * 1000;

export function getStudentMainStudentGroup<Group extends MainClassFields>(groups: readonly Group[], year: number) {
  // The first match in list order wins if several classes fit. The comparison is strict, so a
  // group without a calendar year is passed over.
  return groups.find(({ isSpecialGroup, calendarYear }) => !isSpecialGroup && calendarYear === year);
}

export function getStudentCurrentMainStudentGroup<Group extends MainClassFields>(groups: readonly Group[]) {
  return getStudentMainStudentGroup(groups, currentYear());
}

export function getCurrentMainStudentGroups<Group extends MainClassFields>(groups: readonly Group[]) {
  const year = currentYear();
  // Unlike `getStudentMainStudentGroup`, this keeps every match in list order, so two main classes
  // in one year both come back.
  return groups.filter(({ isSpecialGroup, calendarYear }) => !isSpecialGroup && calendarYear === year);
}

export function findStudentGroupFromId(groupsById: StudentGroupsById, id: string) {
  return groupsById[id] ?? null;
}

export function findStudentGroupNameFromId(groupsById: StudentGroupsById, id: string) {
  return groupsById[id]?.name ?? '';
}

/** An id that `tagsById` lacks gives undefined. */
export function getStudentGroupCorrespondingTags(tagIds: readonly string[], tagsById: TagsById) {
  return tagIds.map((id) => tagsById[id]);
}

export function getSyllabusStudentGroups(
  { studentGroupIds }: Pick<Syllabus, 'studentGroupIds'>,
  groupsById: StudentGroupsById,
) {
  // An id without a group adds an empty array, which `flatMap` drops: ['a', 'gone', 'b'] gives two
  // groups, still in the order of the ids.
  return studentGroupIds.flatMap((id) => groupsById[id] ?? []);
}

export function getSyllabiStudentGroups(
  syllabi: readonly Pick<Syllabus, 'studentGroupIds'>[],
  groupsById: StudentGroupsById,
) {
  // Duplicates stay: a class that belongs to two syllabi is listed twice.
  return syllabi.flatMap((syllabus) => getSyllabusStudentGroups(syllabus, groupsById));
}

/** Lists each class once, though it has a classroom in each of its syllabi. */
export function getStudentGroupsFromClassrooms(classrooms: readonly Classroom[]) {
  // `uniqBy` keeps the first classroom of each class, so the fields below come from that one.
  return uniqBy(classrooms, ({ studentGroupId }) => studentGroupId).map((classroom) => ({
    id: classroom.studentGroupId,
    isSpecialGroup: classroom.isSpecialStudentGroup,
    name: classroom.studentGroupName,
    schoolUnit: classroom.schoolUnit,
    schoolYearId: classroom.studentGroupSchoolYearId,
    schoolYear: classroom.studentGroupSchoolYear,
  }));
}

type WithUnit = Pick<StudentGroup, 'schoolUnit'>;
type WithYear = Pick<StudentGroup, 'schoolYear'>;

export function getStudentGroupsBySchoolUnit<Group extends WithUnit>(groups: readonly Group[]) {
  // Classes without a unit share the key ''.
  return groupBy(groups, ({ schoolUnit }) => schoolUnit ?? '');
}

export function getSchoolUnitsFromStudentGroups(groups: readonly WithUnit[]) {
  return uniq(groups.map(({ schoolUnit }) => schoolUnit));
}

export const getStudentGroupsSchoolUnits = getSchoolUnitsFromStudentGroups;

export function getStudentGroupsBySchoolYear<Group extends WithYear>(groups: readonly Group[]) {
  return groupBy(groups, ({ schoolYear }) => schoolYear);
}

export function getStudentGroupsSchoolYears(groups: readonly WithYear[]) {
  return uniq(groups.map(({ schoolYear }) => schoolYear));
}

export function areStudentGroupsFromMultipleSchoolUnits(groups: readonly WithUnit[]) {
  // A missing unit counts as a value of its own: one class in "Norte" and one without a unit make
  // two, so the result is true.
  return getSchoolUnitsFromStudentGroups(groups).length > 1;
}

/** The name of a class. The school unit is added if `groups` belong to several units. */
export function getStudentGroupFullName(
  id: string,
  groups: readonly Pick<StudentGroup, 'id' | 'name' | 'schoolUnit'>[],
) {
  const group = groups.find((candidate) => candidate.id === id);
  if (!group) return '';
  // The whole list decides here, even if no other class has the same name. `tellApart` looks at
  // equal names instead.
  return areStudentGroupsFromMultipleSchoolUnits(groups) ? getNameWithUnit(group) : group.name;
}

/** Several school units may have a "1ª A": such classes bear the name of their unit, too. */
export function tellApart<Group extends Pick<StudentGroup, 'name' | 'schoolUnit'>>(groups: readonly Group[]): Group[] {
  // The counts must be complete before any name is changed. With "1ª A" in Norte and in Sul the
  // count is 2, which gives "1ª A - Norte" and "1ª A - Sul"; a name that occurs once keeps its
  // group object as it is.
  const counts = countBy(groups, ({ name }) => name);
  return groups.map((group) => (counts[group.name] === 1 ? group : { ...group, name: getNameWithUnit(group) }));
}

function getNameWithUnit({ name, schoolUnit }: Pick<StudentGroup, 'name' | 'schoolUnit'>) {
  return schoolUnit ? `${name} - ${schoolUnit}` : name;
}

export function getStudentGroupsEventProperties(
  groups: readonly Pick<StudentGroup, 'name' | 'schoolUnit' | 'schoolYear'>[],
) {
  return {
    'Student Groups': groups.map(getNameWithUnit).sort(),
    'School Units': getSchoolUnitsFromStudentGroups(groups).filter(notEmpty).sort(),
    'School Years': getStudentGroupsSchoolYears(groups).sort(),
  };
}

/** Whether the user is a student who has no main class for this year, but could choose one. */
export function isUserForcedToChooseStudentGroup(
  user: User,
  offeredAtSignup: readonly MainClassFields[],
  joined: readonly MainClassFields[],
  intervals: readonly SyllabusInterval[],
) {
  // A class without a year may be this year's. Its students are not forced to choose another one.
  const year = currentYear();
  // The year is filled in on copies, because `getStudentMainStudentGroup` would pass over a group
  // without one. A special group still does not count, so a student who joined nothing else has no
  // main class.
  const joinedNow = joined.map((group) => ({ ...group, calendarYear: group.calendarYear ?? year }));
  return (
    user.isStudent() &&
    isSyllabusIntervalFromCurrentYear(getCurrentSyllabusInterval(intervals)) &&
    offeredAtSignup.length > 0 &&
    !getStudentMainStudentGroup(joinedNow, year)
  );
}

/** Students may change their main class once in seven days. */
export function studentGroupWasRecentlyEdited({ mainStudentGroupEditedAt }: Pick<User, 'mainStudentGroupEditedAt'>) {
  // `Boolean` rules out a user who has never changed class. Six days are 518,400,000 ms and give
  // true; eight days are 691,200,000 ms and give false.
  return Boolean(mainStudentGroupEditedAt) && now().getTime() - Number(mainStudentGroupEditedAt) <= recentlyEditedMs;
}
