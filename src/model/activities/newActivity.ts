import { now } from '@/common/dateUtils';
import { defaultExerciseIdForAssignment } from '@/model/answers/assignmentIds';
import { getExerciseKind } from '@/model/answers/questions';
import { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { ActivityDraft, ActivityType, AnswerKind } from '@/model/records/activity';
import { uuid } from '@/platform/random';

export const DEFAULT_ESSAY_ANSWER_KIND: AnswerKind = 'text';

type Start = Pick<ActivityDraft, 'authorId' | 'syllabusId'> & Partial<Pick<ActivityDraft, 'studentGroupSchedules'>>;

const createDraft = <Given extends Start & Pick<ActivityDraft, 'chapterIds'>>(start: Given) => ({
  ...start,
  id: uuid(),
  answerKindByExerciseId: {},
  chapterIds: start.chapterIds ?? [],
  exerciseIds: [],
  googleDriveUri: null,
  studentGroupSchedules: start.studentGroupSchedules ?? {},
  checkedStudentGroupSchedules: new Set<string>(),
  tagIds: [],
  deliveryStatus: null,
  createdAt: null,
  applicationType: 'online' as const,
});

export const createEmptyActivity = (
  start: Start & { type: ActivityType } & Pick<ActivityDraft, 'title' | 'intendedSituation' | 'chapterIds'>,
): ActivityDraft => ({
  ...createDraft(start),
  accessConfiguration: start.type === 'exam' ? 'answers_only' : 'full_access',
  pointsByQuestionId: {},
  shuffleExercises: false,
  isGraded: start.type === 'exam' ? true : null,
});

export const createEmptyHomework = ({
  chapterId,
  ...start
}: Start & Pick<ActivityDraft, 'title'> & { chapterId: string }): ActivityDraft => ({
  ...createEmptyActivity({ ...start, type: 'homework' }),
  chapterIds: [chapterId],
  startDate: null,
  endDate: null,
  hasExceededDeadline: null,
  intendedSituation: null,
  isGraded: true,
});

export const createEmptyAssignment = ({
  answerKind,
  assignmentType,
  ...start
}: Start & Pick<ActivityDraft, 'answerKind' | 'assignmentType'>): ActivityDraft => ({
  ...createDraft(start),
  type: 'assignment',
  accessConfiguration: 'full_access',
  answerKind: answerKind || 'text',
  assignmentType: assignmentType || null,
  attachments: [],
  exerciseIds: [defaultExerciseIdForAssignment],
  instructions: '',
  title: '',
  isGraded: true,
});

/** Stands for an assignment, which has no exercises, where an exercise is asked for, such as in its answer field. */
export function createFakeExerciseForAssignments() {
  const madeAt = now().toString();
  return new ExerciseV2({
    exerciseId: defaultExerciseIdForAssignment,
    chapterAssociations: [],
    classifications: {},
    isAdaptationOfOriginal: false,
    createdAt: madeAt,
    updatedAt: madeAt,
  });
}

/** Null where the question's choices are the answer. */
export function getSuggestedAnswerKindFor(exercise: ExerciseV2): AnswerKind | null {
  const kind = getExerciseKind(exercise);
  if (kind === 'MultipleChoice') return null;
  return kind === 'Drawing' ? 'drawing' : DEFAULT_ESSAY_ANSWER_KIND;
}

export const getHomeworkCreationScreen = () => 'HomeworkCreation' as const;
