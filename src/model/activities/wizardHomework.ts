import { difference, intersection, isEqual, omit } from 'es-toolkit';
import { endOfDay, now, startOfDay } from '@/common/dateUtils';
import { getExerciseKind } from '@/model/answers/questions';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { Activity, AnswerKind, StudentGroupSchedule } from '@/model/records/activity';
import { completeActivity } from './completeActivity';
import type { SchedulableClass, SchedulesByClass } from './groupSchedules';
import { createEmptyHomework } from './newActivity';

/** Who gets homework that is done in the classroom today. */
export type ClassroomChoice = Pick<
  StudentGroupSchedule,
  'studentGroupId' | 'assignedStudents' | 'wasAssignedToWholeClass'
>;

/** Homework while its teacher puts it together. The fields below never leave the wizard. */
export interface WizardHomework extends Activity {
  /** Every class of the syllabus. Those with a start and an end get the homework. */
  assignableStudentGroupSchedules: SchedulesByClass;
  /**
   * Replaces the schedules of classroom homework while the feature "classroom-homework-scheduling" is off: then such
   * homework is for today.
   */
  classroomChoice: ClassroomChoice | null;
}

interface Start extends Pick<Activity, 'syllabusId'> {
  authorId: string | null;
  chapterId: string;
  /** The homework to edit. Without an id, new homework starts as a copy of it. */
  given?: Partial<Activity>;
}

export const startHomework = ({ given, ...start }: Start): WizardHomework => ({
  ...completeActivity({ ...createEmptyHomework(start), ...given }),
  // The keys are the selected exercises, also those without an answer kind of their own.
  answerKindByExerciseId: {
    ...Object.fromEntries((given?.exerciseIds ?? []).map((id) => [id, null])),
    ...given?.answerKindByExerciseId,
  },
  isGraded: true,
  assignableStudentGroupSchedules: new Map(),
  classroomChoice: null,
});

export const dropInternalState = (homework: WizardHomework): Activity =>
  omit(homework, ['assignableStudentGroupSchedules', 'classroomChoice']);

/** Whether the teacher has chosen something that is worth a draft. */
export const isWorthKeeping = (homework: WizardHomework, pristine: WizardHomework) =>
  homework.exerciseIds.length > 0 && !isEqual(homework, pristine);

/** Puts an exercise in, or takes it out. The selection stands in the order of the chapter. */
export function selectExercise(
  homework: WizardHomework,
  exercises: readonly ExerciseV2[],
  exercise: ExerciseV2,
  isChecked: boolean,
  essayAnswerKind: AnswerKind | null,
) {
  const answerKind = getExerciseKind(exercise) === 'Essay' ? essayAnswerKind : null;
  const others = omit(homework.answerKindByExerciseId, [exercise.id]);
  const answerKindByExerciseId = isChecked ? { ...others, [exercise.id]: answerKind } : others;
  const listed = exercises.map(({ id }) => id);
  const selected = Object.keys(answerKindByExerciseId);
  const exerciseIds = [...difference(selected, listed), ...intersection(listed, selected)];
  return { answerKindByExerciseId, exerciseIds };
}

/** Whether the teacher has picked this start: only then is it the first moment of a day. */
const isPicked = (start: Date) => startOfDay(start).getTime() === start.getTime();

/** The schedules of the classes that get the homework, in their order. A class that was deleted meanwhile gets none. */
export function getChosenSchedules(
  { assignableStudentGroupSchedules: schedules, classroomChoice: choice }: WizardHomework,
  classes: readonly SchedulableClass[],
  hasDates: boolean,
): SchedulesByClass {
  const present = now();
  const chosen = classes.flatMap(({ id, tags }): StudentGroupSchedule[] => {
    if (!hasDates) {
      const today = { startDate: startOfDay(present), endDate: endOfDay(present) };
      return choice?.studentGroupId === id ? [{ ...choice, ...today, tags }] : [];
    }
    const schedule = schedules.get(id);
    if (!schedule?.startDate || !schedule.endDate) return [];
    return [
      isPicked(schedule.startDate) || schedule.endDate < present ? schedule : { ...schedule, startDate: present },
    ];
  });
  return new Map(chosen.map((schedule) => [schedule.studentGroupId, schedule]));
}
