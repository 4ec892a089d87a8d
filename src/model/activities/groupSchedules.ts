import { sortBy } from 'es-toolkit';
import { lruMemoize } from 'reselect';
import { now } from '@/common/dateUtils';
import { getExerciseKind } from '@/model/answers/questions';
import type { Activity, ActivityDraft, GroupSchedule, StudentGroupSchedule } from '@/model/records/activity';
import type { ExerciseDescription } from '@/model/records/exercise';
import type { Member } from '@/model/records/people';
import type { StudentGroup } from '@/model/records/studentGroup';
import type { TagData } from '@/model/records/tags';
import type { TagsById } from '@/model/tags/tagUtils';
import { createEmptyActivity, DEFAULT_ESSAY_ANSWER_KIND } from './newActivity';

/** A class to which an activity can be given. */
export interface SchedulableClass extends StudentGroup {
  tags: TagData[];
}

/** Keyed by class id, in the order of the classes. A map: a record would put ids such as "101" first. */
export type SchedulesByClass = ReadonlyMap<string, StudentGroupSchedule>;

export interface ScheduleValidationInfo {
  isValid: boolean;
  startDateErrorMessage?: string;
  endDateErrorMessage?: string;
}

/** The classes that still exist, sorted by name. */
export const getSchedulableClasses = (
  classIds: readonly string[],
  groupsById: Readonly<Record<string, StudentGroup>>,
  tagsById: TagsById,
): SchedulableClass[] =>
  sortBy(
    classIds
      .flatMap((id) => groupsById[id] ?? [])
      .map((group) => ({
        ...group,
        tags: group.tagIds.flatMap((id) => tagsById[id] ?? []),
      })),
    ['name'],
  );

/** Each schedule is for all students of its class. */
export const createInitialStudentGroupSchedules = (
  studentsByGroupId: ReadonlyMap<string, readonly Pick<Member, 'membershipId'>[]> | null | undefined,
  groups: readonly Pick<SchedulableClass, 'id' | 'tags'>[] | null | undefined,
  startDate: Date | null,
  endDate: Date | null,
): SchedulesByClass =>
  new Map(
    (studentsByGroupId && groups ? groups : []).map(({ id, tags }) => {
      const assignedStudents = (studentsByGroupId?.get(id) ?? []).map(({ membershipId }) => membershipId);
      return [id, { studentGroupId: id, tags, startDate, endDate, assignedStudents, wasAssignedToWholeClass: true }];
    }),
  );

export const getGroupSchedulesList = (schedules: SchedulesByClass): GroupSchedule[] =>
  Array.from(schedules.values(), ({ tags, startDate, endDate, ...schedule }) => ({
    ...schedule,
    studentGroupTags: tags,
    dates: { startDate, endDate },
  }));

const isDated = ({ startDate, endDate }: StudentGroupSchedule) => Boolean(startDate && endDate);

export const hasSchedule = (schedules: SchedulesByClass) => [...schedules.values()].some(isDated);

/** In ms. How long ago a chosen start may be: the teacher needs time to fill in the rest. */
const longestDelay = 5 * 60_000;

export function getActivityScheduleValidationInfo(
  startDate: Date,
  endDate: Date,
  now: Date,
  isStartChecked = true,
): ScheduleValidationInfo {
  const startDateErrorMessage =
    startDate.getTime() + longestDelay < now.getTime() ? 'O horário de abertura já passou' : undefined;
  const endDateErrorMessage = getEndError(startDate, endDate, now);
  const isValid = !endDateErrorMessage && !(isStartChecked && startDateErrorMessage);
  return { isValid, startDateErrorMessage, endDateErrorMessage };
}

function getEndError(startDate: Date, endDate: Date, now: Date) {
  if (endDate <= startDate) return 'Defina um horário de encerramento maior que o de abertura';
  return endDate < now ? 'Esse horário de encerramento já passou' : undefined;
}

/** The outcomes, keyed by class id. Classes that lack a start or an end are left out. */
export function validateActivitySchedule(schedules: SchedulesByClass, isStartChecked = true) {
  const present = now();
  const outcomes = new Map<string, ScheduleValidationInfo>();
  for (const [id, { startDate, endDate }] of schedules) {
    if (!startDate || !endDate) continue;
    outcomes.set(id, getActivityScheduleValidationInfo(startDate, endDate, present, isStartChecked));
  }
  return outcomes;
}

/** Whether all outcomes are valid. With `classIds`, each of these classes must have a valid outcome. */
export const areSchedulesValid = (
  outcomes: ReadonlyMap<string, ScheduleValidationInfo>,
  classIds: Iterable<string> = outcomes.keys(),
) => [...classIds].every((id) => outcomes.get(id)?.isValid === true);

export const getUsedExerciseIdsOnActivity = lruMemoize(
  (activitiesById: Readonly<Record<string, Activity>> | null | undefined) =>
    new Set(
      Object.values(activitiesById ?? {})
        .filter(({ isDraft }) => !isDraft)
        .flatMap(({ exerciseIds }) => exerciseIds),
    ),
);

interface Preselection extends Pick<ActivityDraft, 'authorId' | 'chapterIds' | 'syllabusId'> {
  activityType: ActivityDraft['type'];
  exerciseDescriptions: readonly Pick<ExerciseDescription, 'exerciseId' | 'questions'>[];
}

export const buildActivityWithPreselectedExercises = ({
  activityType,
  exerciseDescriptions,
  ...start
}: Preselection): ActivityDraft => ({
  ...createEmptyActivity({ ...start, type: activityType }),
  exerciseIds: exerciseDescriptions.map(({ exerciseId }) => exerciseId),
  answerKindByExerciseId: Object.fromEntries(
    exerciseDescriptions.map((exercise) => [
      exercise.exerciseId,
      getExerciseKind(exercise) === 'Essay' ? DEFAULT_ESSAY_ANSWER_KIND : null,
    ]),
  ),
});
