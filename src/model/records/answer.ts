import type { StoredError } from '@/common/reports/toStoredError';
import type { Trace } from '@/model/writes/trace';
import type { Attachment } from './attachment';

/** An answer as the service sends it; `ActivityAnswer` is made from it. */
export interface AnswerFields {
  activityId: string;
  exerciseId: string;
  /** Null when the answer covers the whole exercise. */
  questionId: string | null;
  /** Membership id of whoever has answered. */
  memberId: string;
  choiceId?: string | null;
  textAnswer?: string | null;
  photoURIs: string[];
  attachments: Attachment[];
  isFinal?: boolean | null;
  recordedAt: Date | null;
}

/** The reader's own answer to an exercise of a chapter, with what is still to be sent of it. */
export interface ChapterAnswer extends AnswerFields {
  /** Only one can be true: the record must still reach the service, or its copy there must still be deleted. */
  syncStatus: { needsCreate: boolean; needsDelete: boolean };
  /** When its request was started; absent while none is under way. */
  requestTime?: Date;
  lastError?: StoredError;
  /** Absent once the school surely holds the record as it is. */
  trace?: Trace<ChapterAnswer>;
}

export interface AnswerAuthor {
  fullName: string;
  organizationName?: string | null;
  profilePictureURI?: string | null;
}

export interface AnswerWithAuthorInfo extends AnswerFields {
  author?: AnswerAuthor | null;
}

/** A teacher's grade and comment on one question of one student. */
export interface ExerciseAnswerFeedback {
  homeworkId: string;
  /** Membership ids. */
  studentId: string;
  teacherId?: string | null;
  /** As the service sends it: a number in some old records. */
  exerciseId: string | number;
  questionId?: string | null;
  comment?: string | null;
  /** Text of a percentage, such as "75%". "0" is a grade. */
  grade?: string | null;
  /** Handed back to the student. */
  published: boolean;
  /** Texts, as the service sends them. */
  createdAt?: string | null;
  updatedAt?: string | null;
  /** A teacher has changed the correction since the school received it. */
  needsSync: boolean;
  /** When that was, as an ISO time. Absent in what older app versions have stored. */
  changedAt?: string;
  /** The correction was sent as it is now, and may have arrived. */
  isSyncing: boolean;
  /** The correction from before the changes; null if there was none. Absent in what older app versions have stored. */
  before?: ExerciseAnswerFeedback | null;
  /** What was sent, and changed afterwards. Any of these versions may have reached the school. The latest is last. */
  sent?: Pick<ExerciseAnswerFeedback, 'comment' | 'grade'>[];
}

/** A student's mark that an exercise or a card helped with a homework. */
export interface HelpedMe {
  id: string;
  homeworkId: string;
  /** Membership id. */
  memberId: string;
  exerciseId?: string | null;
  cardId?: string | null;
}
