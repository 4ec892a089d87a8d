import { ActivityAnswer, type ActivityAnswerRecord } from '@/model/models/ActivityAnswer';
import { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { Activity, ActivityDeliveryStatus } from '@/model/records/activity';
import type { QuestionType } from '@/model/records/exercise';
import { frozen } from '../frozen';

// For tests: each function fills up the given fields to a whole record, which is frozen.

export const makeActivity = (fields: Partial<Activity> = {}): Activity =>
  frozen({
    id: 'activity',
    type: 'homework',
    title: 'Frações',
    syllabusId: 'syllabus',
    tagIds: [],
    chapterIds: [],
    exerciseIds: ['one', 'two'],
    answerKindByExerciseId: {},
    pointsByQuestionId: {},
    attachments: [],
    exerciseBundleETags: null,
    exerciseBundleURIs: null,
    googleDriveUri: null,
    isDraft: false,
    isGraded: true,
    shuffleExercises: false,
    createdAt: null,
    startDate: null,
    endDate: null,
    hasExceededDeadline: false,
    deliveryStatus: null,
    ...fields,
  });

export const makeDeliveryStatus = (fields: Partial<ActivityDeliveryStatus> = {}): ActivityDeliveryStatus =>
  frozen({
    activityId: 'activity',
    membershipId: 'ana',
    createdAt: new Date(),
    updatedAt: new Date(),
    startedAt: null,
    finishedAt: null,
    closedAt: null,
    ...fields,
  });

/** The questions of exercise "one" are "one-1", "one-2". Multiple choice is between "a" and "b", and "b" is right. */
export const makeExercise = (id: string, ...types: QuestionType[]) =>
  frozen(
    ExerciseV2.load({
      exerciseId: id,
      questions: types.map((type, index) => ({
        questionId: `${id}-${index + 1}`,
        type,
        ...(type === 'MultipleChoice' && { choices: [{ id: 'a' }, { id: 'b' }], correctChoiceId: 'b' }),
      })),
    }),
  );

export const makeAnswer = (exerciseId: string, fields: Partial<ActivityAnswerRecord> = {}) =>
  frozen(new ActivityAnswer({ activityId: 'activity', memberId: 'ana', exerciseId, ...fields }));
