import type { Activity, ActivityDraft } from '@/model/records/activity';

/** A new field needs a value here: the lists on devices lack it. */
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

/**
 * An activity as the lists and the service know them: of a draft, with all that the teacher has filled in, or of a record
 * that an older version has saved.
 */
export const completeActivity = (
  activity: Partial<Omit<Activity | ActivityDraft, 'id'>> & Pick<Activity, 'id'>,
): Activity => ({
  ...unset,
  ...activity,
  hasExceededDeadline: activity.hasExceededDeadline ?? false,
});
