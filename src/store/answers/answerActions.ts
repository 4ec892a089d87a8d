import type { AnswersByExerciseId } from '@/model/answers/getAnswer';
import type { ActivityAnswer } from '@/model/models/ActivityAnswer';
import type { AnswerFields, ChapterAnswer } from '@/model/records/answer';

type Ids = Pick<AnswerFields, 'activityId' | 'exerciseId'> & { questionId?: string | null };
type Content = Partial<Pick<AnswerFields, 'choiceId' | 'photoURIs' | 'textAnswer' | 'attachments'>>;
type NewAnswer = Ids & Content & Pick<AnswerFields, 'memberId'>;

/** When the answer was written, in ms of the school's clock. */
type Timed = { at?: number };

/** The uploaded addresses of photos, by their addresses on the device. */
type UploadedPhotos = { uploadedURIs: Record<string, string> };

interface Submission {
  activityId: string;
  /** True for the hand-in, false for a save before it. The store keeps a status for each. */
  isFinalSubmission: boolean;
}
type FailedSubmission = Submission & { error: unknown };

interface SentAnswers extends UploadedPhotos {
  memberId: string;
  /** As they are sent, maybe without a photo that still waits. */
  submittedAnswersByExerciseId: AnswersByExerciseId<ActivityAnswer>;
}

export interface AnswerActions {
  NEW_ANSWER_FOR_ACTIVITY: Timed & {
    answer: NewAnswer;
    /** Whether the answer is a blank in place of something given, as `takesAnswerBack` tells. */
    isCleared: boolean;
    /** The answer the student saw before this change. The slice `answers` or `localActivityAnswers` may lack it. */
    replaced?: ActivityAnswer | null;
  };
  /** All at once: an activity may have many questions. */
  BLANK_ANSWERS_MADE: Timed & { answers: NewAnswer[] };
  RESET_ACTIVITY_ANSWERS: { activityId: string; membershipId: string };
  /** From an activity's report, or from a look at the school while an older request may still arrive. */
  ANSWERS_FETCH_SUCCESS: { answers: ActivityAnswer[] };
  /** The school is asked what it holds of these activities. */
  ANSWERS_REQUESTED: { activityIds: string[] };
  /** The school has told of these activities. `answers` are only those that no older request can still change. */
  ANSWERS_FOUND: { activityIds: string[]; answers: ActivityAnswer[] } & UploadedPhotos;

  /** Dispatched right before the request leaves. */
  ANSWERS_SUBMIT_REQUESTED: Submission & SentAnswers;
  ANSWERS_SUBMIT_SUCCESS: Submission &
    SentAnswers & {
      /** False while an older request may yet undo the answers: they still count as unsaved. */
      isForGood: boolean;
    };
  ANSWERS_SUBMIT_FAILED: FailedSubmission;
  ANSWERS_SUBMIT_SESSION_CONFLICT: FailedSubmission;
  ANSWERS_SUBMIT_MISMATCHED_ANSWERS: FailedSubmission;
  ANSWERS_SUBMIT_FORBIDDEN: FailedSubmission;
  ANSWERS_SUBMIT_FORBIDDEN_ALREADY_DELIVERED: FailedSubmission;
  ANSWERS_SUBMIT_FORBIDDEN_DEADLINE_EXCEEDED: FailedSubmission;
  ANSWERS_SUBMIT_ACTIVITY_NOT_FOUND: FailedSubmission;
  ANSWERS_SUBMIT_STATUS_RESET: Submission;

  // In chapters the activity id is the chapter's. Without a question id the whole exercise is meant.
  NEW_CHAPTER_ANSWER: Timed & { answer: NewAnswer };
  MARK_CHAPTER_ANSWER_AS_FINAL: Timed & { answer: Ids & Pick<AnswerFields, 'memberId'> };
  CLEAN_CHAPTER_ANSWER: Timed & { answer: Ids };
  CHAPTER_ANSWERS_REQUESTED: { chapterId: string };
  CHAPTER_ANSWERS_LOADED: UploadedPhotos & {
    chapterId: string;
    chapterAnswers: AnswerFields[];
    /** The slice as it was when the request left: what changed since is newer than the reply. */
    heldAtRequest: ChapterAnswer[];
    /** The exercises for which no older request could still arrive when the school was asked. */
    quietExerciseIds: string[];
  };

  // In the actions below, `answer` is the record as it was read for its request.
  /** Dispatched right before the request leaves. */
  MARK_CHAPTER_ANSWER_REQUEST_TIMESTAMP: { answer: ChapterAnswer } & UploadedPhotos;
  MARK_CHAPTER_ANSWER_REQUEST_FAILED: { answer: ChapterAnswer; error: unknown };
  /** The school has accepted the answer or its deletion. It still counts as unsaved: an older request may undo that. */
  CHAPTER_ANSWER_ACCEPTED: { answer: ChapterAnswer };
  MARK_CHAPTER_ANSWER_SAVED_ON_REMOTE: { answer: ChapterAnswer } & UploadedPhotos;
  ON_CHAPTER_ANSWER_DELETED_ON_REMOTE: { answer: ChapterAnswer };
}
