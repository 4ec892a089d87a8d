import type { AnswersByExerciseId } from '@/model/answers/getAnswer';
import type { ActivityAnswer } from '@/model/models/ActivityAnswer';
import type { AnswerFields, ChapterAnswer } from '@/model/records/answer';

type Ids = Pick<AnswerFields, 'activityId' | 'exerciseId'> & { questionId?: string | null };
type Content = Partial<Pick<AnswerFields, 'choiceId' | 'photoURIs' | 'textAnswer' | 'attachments'>>;
type NewAnswer = Ids & Content & Pick<AnswerFields, 'memberId'>;

/** When it was written, by the school's clock. */
type Timed = { at?: number };

/** Uploaded address by address on the device, for the photos of what was sent. */
type UploadedPhotos = { uploadedURIs: Record<string, string> };

interface Submission {
  activityId: string;
  /** The hand-in; else a save on the way. Each has its own status. */
  isFinalSubmission: boolean;
}
type FailedSubmission = Submission & { error: unknown };

interface SentAnswers extends UploadedPhotos {
  memberId: string;
  /** As they are sent. */
  submittedAnswersByExerciseId: AnswersByExerciseId<ActivityAnswer>;
}

export interface AnswerActions {
  NEW_ANSWER_FOR_ACTIVITY: Timed & {
    answer: NewAnswer;
    /** The answer is a blank in place of something given: ask `takesAnswerBack`. */
    isCleared: boolean;
    /** What the student saw there: the slice may not hold it. */
    replaced?: ActivityAnswer | null;
  };
  /** All at once: an activity may have many questions. */
  BLANK_ANSWERS_MADE: Timed & { answers: NewAnswer[] };
  RESET_ACTIVITY_ANSWERS: { activityId: string; membershipId: string };
  /** With an activity's report. */
  ANSWERS_FETCH_SUCCESS: { answers: ActivityAnswer[] };
  /** The school is asked what it holds of these activities. */
  ANSWERS_REQUESTED: { activityIds: string[] };
  /** What it holds of them, where nothing that was sent can arrive any more. */
  ANSWERS_FOUND: { activityIds: string[]; answers: ActivityAnswer[] } & UploadedPhotos;

  /** Right before the request leaves. */
  ANSWERS_SUBMIT_REQUESTED: Submission & SentAnswers;
  ANSWERS_SUBMIT_SUCCESS: Submission &
    SentAnswers & {
      /** Else an older request may yet undo them: they go on waiting. */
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

  // In chapters the activity id is the chapter's. Without a question id they mean the exercise.
  NEW_CHAPTER_ANSWER: Timed & { answer: NewAnswer };
  MARK_CHAPTER_ANSWER_AS_FINAL: Timed & { answer: Ids & Pick<AnswerFields, 'memberId'> };
  CLEAN_CHAPTER_ANSWER: Timed & { answer: Ids };
  CHAPTER_ANSWERS_REQUESTED: { chapterId: string };
  CHAPTER_ANSWERS_LOADED: UploadedPhotos & {
    chapterId: string;
    chapterAnswers: AnswerFields[];
    /** The slice as it was when the request left: what changed since is newer than the reply. */
    heldAtRequest: ChapterAnswer[];
    /** The exercises where nothing that was sent before could arrive any more. */
    quietExerciseIds: string[];
  };

  // These carry the record as it was read for its request.
  /** Right before the request leaves. */
  MARK_CHAPTER_ANSWER_REQUEST_TIMESTAMP: { answer: ChapterAnswer } & UploadedPhotos;
  MARK_CHAPTER_ANSWER_REQUEST_FAILED: { answer: ChapterAnswer; error: unknown };
  /** An older request may yet undo what was sent: it goes on waiting. */
  CHAPTER_ANSWER_ACCEPTED: { answer: ChapterAnswer };
  MARK_CHAPTER_ANSWER_SAVED_ON_REMOTE: { answer: ChapterAnswer } & UploadedPhotos;
  ON_CHAPTER_ANSWER_DELETED_ON_REMOTE: { answer: ChapterAnswer };
}
