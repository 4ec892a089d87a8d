/*
 * Sorts activities into lists for each student and derives counts, rates and categories from them.
 * The three exported builders first make a fresh result for each student, then let
 * `forEachAssignment` walk the activities and fill these results through a callback. Two of them
 * admit only activities from syllabi of the student's classes; the one for homeworks does not ask.
 * The rate and its category rest on the lists from `getStudentsWithDeliveries`.
 */
import { countBy } from 'es-toolkit';
import { isPublishedOnline } from '@/model/activities/kinds';
import { evaluateDeliveryRatePerformance } from '@/model/activities/performance';
import { HomeworkPerformanceLevel } from '@/model/models/HomeworkPerformanceLevel';
import type { Activity } from '@/model/records/activity';
import type { Member } from '@/model/records/people';
import type { Syllabus } from '@/model/records/syllabus';

// In the names of these fields, "homework" is any activity.

export interface StudentWithDeliveries extends Member {
  /** Like `notDeliveredHomeworkIds`, this list holds only activities past their deadline. */
  deliveredHomeworkIds: string[];
  notDeliveredHomeworkIds: string[];
  /** Activities whose deadline has not passed yet, whether delivered or not. */
  notFinishedHomeworkIds: string[];
}

type DeliveryEntry = Pick<Activity, 'id' | 'endDate'>;

/**
 * Despite the field names, these lists hold pairs of id and end date, not bare ids.
 */
interface SyllabusDeliveries {
  deliveredHomeworkIds: DeliveryEntry[];
  notDeliveredHomeworkIds: DeliveryEntry[];
}

/** `deliveries`, and `homeworks` below, are keyed by syllabus id. They hold only activities past their deadline. */
export interface StudentWithDeliveriesBySyllabus extends Member {
  /**
   * A syllabus gets its key with its first entry, so an empty map means that no finished activity
   * counted.
   */
  deliveries: Map<string, SyllabusDeliveries>;
}

interface StudentWithHomeworksBySyllabus extends Member {
  /**
   * The lists hold the activity objects themselves, shared among all students assigned to them.
   * Treat them as read-only.
   */
  homeworks: Map<string, Activity[]>;
}

/**
 * `forEachAssignment` reads both shapes with `Object.values`, so the keys of a record play no part
 * in the result.
 */
type Activities = readonly Activity[] | Readonly<Record<string, Activity>>;
type Classes = Pick<Syllabus, 'id' | 'studentGroupIds'>;

export type DeliveryCategory = 'low' | 'medium' | 'high';

/**
 * Typed as a full `Record`, so a new performance level does not compile until it has a category
 * here.
 */
const categories: Record<HomeworkPerformanceLevel, DeliveryCategory> = {
  [HomeworkPerformanceLevel.LOW]: 'low',
  [HomeworkPerformanceLevel.MEDIUM]: 'medium',
  [HomeworkPerformanceLevel.HIGH]: 'high',
};

export function getStudentsWithDeliveries(
  students: readonly Member[],
  activities: Activities,
  syllabi: readonly Classes[],
): StudentWithDeliveries[] {
  // Built once before the walk, so that each check is a lookup and not a search through the
  // syllabi.
  const hasAccess = createAccessTest(syllabi);
  // The copies and their new arrays keep the pushes below away from the members passed in, which
  // may be frozen.
  const results = students.map((student) => ({
    ...student,
    deliveredHomeworkIds: [] as string[],
    notDeliveredHomeworkIds: [] as string[],
    notFinishedHomeworkIds: [] as string[],
  }));
  forEachAssignment(results, activities, (student, activity, wasDelivered) => {
    if (!hasAccess(student, activity)) return;
    // The deadline is tested before the delivery. An activity that was delivered early therefore
    // stays out of the rate until its deadline has passed.
    if (!activity.hasExceededDeadline) student.notFinishedHomeworkIds.push(activity.id);
    else if (wasDelivered) student.deliveredHomeworkIds.push(activity.id);
    else student.notDeliveredHomeworkIds.push(activity.id);
  });
  // In the order of `students`, including those for whom all three lists stayed empty.
  return results;
}

/** Keyed by membership id. */
export function getStudentsWithDeliveriesBySyllabusId(
  students: readonly Member[],
  activities: Activities,
  syllabi: readonly Classes[],
): Map<string, StudentWithDeliveriesBySyllabus> {
  const hasAccess = createAccessTest(syllabi);
  const results = students.map((student): StudentWithDeliveriesBySyllabus => ({ ...student, deliveries: new Map() }));
  forEachAssignment(results, activities, (student, activity, wasDelivered) => {
    // This must come before `getOrAdd`, which would otherwise leave an empty entry for the
    // syllabus.
    if (!activity.hasExceededDeadline || !hasAccess(student, activity)) return;
    const { id, endDate, syllabusId } = activity;
    const ofSyllabus = getOrAdd(student.deliveries, syllabusId, () => ({
      deliveredHomeworkIds: [],
      notDeliveredHomeworkIds: [],
    }));
    // `ofSyllabus` is the object stored in the map, so pushing to its list is enough.
    (wasDelivered ? ofSyllabus.deliveredHomeworkIds : ofSyllabus.notDeliveredHomeworkIds).push({ endDate, id });
  });
  // If two members share an id, the last one wins. The index in `forEachAssignment` does the same,
  // so the one kept here is the one that was filled.
  return new Map(results.map((student) => [student.membershipId, student]));
}

/** Keyed by membership id. An activity counts even if the student no longer has access to its syllabus. */
export function getStudentsWithHomeworksBySyllabusId(
  students: readonly Member[],
  activities: Activities,
): Map<string, StudentWithHomeworksBySyllabus> {
  const results = students.map((student): StudentWithHomeworksBySyllabus => ({ ...student, homeworks: new Map() }));
  forEachAssignment(results, activities, (student, activity) => {
    // Delivered and missed activities go into one list, so the third argument of the callback is
    // not needed.
    if (activity.hasExceededDeadline) getOrAdd(student.homeworks, activity.syllabusId, () => []).push(activity);
  });
  return new Map(results.map((student) => [student.membershipId, student]));
}

/** Calls `visit` for each activity: first with the students who delivered it, then with those who did not. */
function forEachAssignment<Student extends Member>(
  students: readonly Student[],
  activities: Activities,
  visit: (student: Student, activity: Activity, wasDelivered: boolean) => void,
) {
  // Maps ids to the very objects passed in. The callbacks rely on this, since they write into the
  // student they receive.
  const studentsById = new Map(students.map((student) => [student.membershipId, student]));
  for (const activity of Object.values<Activity>(activities).filter(isPublishedOnline)) {
    // An activity without delivery info, or with one of the lists undefined, gives empty lists and
    // so no visits.
    const { delivered = [], notDelivered = [] } = activity.assignedStudentsByDeliveryInfo ?? {};
    // `as const` keeps each pair a tuple; without it ids and flag would merge into one union type.
    for (const [membershipIds, wasDelivered] of [[delivered, true] as const, [notDelivered, false] as const]) {
      for (const id of membershipIds) {
        const student = studentsById.get(id);
        // An activity may name people outside `students`, such as members of other classes. They
        // are skipped.
        if (student) visit(student, activity, wasDelivered);
      }
    }
  }
}

/** A student has access to the syllabi of their classes. */
function createAccessTest(syllabi: readonly Classes[]) {
  const groupIdsBySyllabusId = new Map(syllabi.map(({ id, studentGroupIds }) => [id, new Set(studentGroupIds)]));
  return ({ studentGroupIds }: Member, { syllabusId }: Activity) => {
    const ofSyllabus = groupIdsBySyllabusId.get(syllabusId);
    // One shared class is enough: with s1 open to ['a'], a student in ['a', 'c'] passes. A
    // syllabus that was not passed in, or a student without classes, gives false.
    return ofSyllabus !== undefined && studentGroupIds.some((id) => ofSyllabus.has(id));
  };
}

/**
 * Returns the value that is in the map afterwards, so callers can change it in place. `create`
 * runs only for a key without a value, which gives each key an object of its own.
 */
function getOrAdd<Key, Value>(map: Map<Key, Value>, key: Key, create: () => Value): Value {
  const value = map.get(key) ?? create();
  map.set(key, value);
  return value;
}

export function getStudentDeliveredActivityCount({ deliveredHomeworkIds }: StudentWithDeliveries) {
  return deliveredHomeworkIds.length;
}

export function getStudentFinishedActivityCount(student: StudentWithDeliveries) {
  // Leaves out activities that are still open. This sum is the divisor of the delivery rate.
  return student.deliveredHomeworkIds.length + student.notDeliveredHomeworkIds.length;
}

export function getStudentUnFinishedActivityCount({ notFinishedHomeworkIds }: StudentWithDeliveries) {
  return notFinishedHomeworkIds.length;
}

/** From 0 to 1; null while none of the student's activities has ended. */
export function getStudentDeliveryRate(student: StudentWithDeliveries) {
  const finished = getStudentFinishedActivityCount(student);
  // One delivered and one missed give 1 / 2 = 0.5. Without the test for zero, a student with
  // nothing finished would get NaN.
  return finished === 0 ? null : getStudentDeliveredActivityCount(student) / finished;
}

export function getStudentDeliveryCategory(deliveryRate: number | null) {
  const level = evaluateDeliveryRatePerformance(deliveryRate);
  return level ? categories[level] : undefined;
}

export function getStudentCountByDeliveryRateRange(students: readonly StudentWithDeliveries[]) {
  // Students without a category are counted under 'none', which the next line leaves out.
  const counts = countBy(students, (student) => getStudentDeliveryCategory(getStudentDeliveryRate(student)) ?? 'none');
  // `countBy` makes keys only for categories that occur, hence the defaults and the cast to
  // `Partial`. Rates of 0.5 and null give { medium: 1, none: 1 }, which becomes low 0, medium 1,
  // high 0.
  const { low = 0, medium = 0, high = 0 } = counts as Partial<typeof counts>;
  return { low, medium, high };
}
