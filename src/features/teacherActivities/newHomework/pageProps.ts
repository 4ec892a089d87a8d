import type { SchedulableClass, SchedulesByClass } from '@/model/activities/groupSchedules';
import type { ClassroomChoice } from '@/model/activities/wizardHomework';
import type { Chapter } from '@/model/models/Chapter';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { AnswerKind, IntendedSituation } from '@/model/records/activity';
import type { Member } from '@/model/records/people';
import type { SyllabusInterval } from '@/model/records/syllabus';

// What the wizard gives to its pages. The functions stay the same as long as it is open.

interface PageProps {
  /** The colour of the syllabus. */
  primaryColor: string;
}

interface StepProps extends PageProps {
  onBack(): void;
  onContinue(): void;
}

export interface HomeworkExerciseSelectionProps extends PageProps {
  chapter: Chapter;
  syllabusId: string;
  /** What the chapter offers, each exercise once. */
  exercises: readonly ExerciseV2[];
  /** Kept by the wizard, so that the teacher comes back to the same card. */
  currentExerciseIndex: number;
  /** An exercise is selected when its id stands here, whatever its answer kind. */
  answerKindBySelectedExerciseId: Readonly<Record<string, AnswerKind | null>>;
  /** The ids of exercises that earlier homework has. They may arrive after the page has opened. */
  usedExerciseIds: ReadonlySet<string>;
  showReportProblemButton: boolean;
  /** Reports the exercise in view. */
  onReportProblemButtonPress(): void;
  onCurrentExerciseIndexChange(index: number): void;
  /** A newly ticked essay question gets the answer kind that was chosen last, if any. */
  onCheckedExerciseChange(exercise: ExerciseV2, isChecked: boolean): void;
  onAnswerKindChange(exerciseId: string, answerKind: AnswerKind): void;
  onExercisesSubmit(): void;
  onClose(): void;
}

export interface HomeworkIntendedSituationSelectionProps extends StepProps {
  intendedSituation?: IntendedSituation | null;
  onSelectSituation(situation: IntendedSituation): void;
}

export interface ClassesProps extends StepProps {
  /** Sorted by name. */
  studentGroups: readonly SchedulableClass[];
  /** A class without students may be absent. */
  studentsByGroupId: ReadonlyMap<string, readonly Member[]>;
  /** Gets membership ids. */
  onAssignedStudentsChange(group: SchedulableClass, studentIds: string[]): void;
}

/** The classes with their dates. */
export interface HomeworkSchedulingProps extends ClassesProps {
  /** An entry for each class, which stays the same object until it changes. */
  studentGroupSchedules: SchedulesByClass;
  syllabusInterval: SyllabusInterval;
  /** Both functions get some moment of the chosen day. */
  onChangeStartDate(group: SchedulableClass, day: Date): void;
  /** Null takes the homework away from the class. */
  onChangeEndDate(group: SchedulableClass, day: Date | null): void;
}

/** For homework that one class does today. */
export interface HomeworkClassroomSchedulingProps extends ClassesProps {
  choice: ClassroomChoice | null;
  /** Chooses the class with all its students. */
  onSelectStudentGroup(group: SchedulableClass): void;
}
