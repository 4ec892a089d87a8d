import type { Activity, ActivityDraft } from '@/model/records/activity';

/** A new field needs a value here: the activities that devices have stored lack it. */
const unset: Omit<Activity, 'id' | 'hasExceededDeadline'> = {
  type: 'homework',
  syllabusId: '',
  title: '',
  tagIds: [],
  chapterIds: [],
  exerciseIds: [],
  answerKindByExerciseId: {},
  pointsByQuestionId: {},
  attachments: [],
  exerciseBundleETags: null,
  exerciseBundleURIs: null,
  googleDriveUri: null,
  isDraft: false,
  isGraded: null,
  shuffleExercises: false,
  createdAt: null,
  startDate: null,
  endDate: null,
  deliveryStatus: null,
};

/** Fills in the fields that a draft lacks, or a record that an older version of the app has saved. */
export const completeActivity = (
  activity: Partial<Omit<Activity | ActivityDraft, 'id'>> & Pick<Activity, 'id'>,
): Activity => ({
  ...unset,
  ...activity,
  hasExceededDeadline: activity.hasExceededDeadline ?? false,
});
