import type { Activity, ActivityDraft } from '@/model/records/activity';

const unset = {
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

/** A draft as the lists and the service know activities, with all that the teacher has filled in. */
export const completeActivity = (draft: Activity | ActivityDraft): Activity => ({
  ...unset,
  ...draft,
  hasExceededDeadline: draft.hasExceededDeadline ?? false,
});
