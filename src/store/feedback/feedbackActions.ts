import type { ExerciseAnswerFeedback } from '@/model/records/answer';
import type { Failed } from '../payloads';

export type FeedbackCore = Pick<
  ExerciseAnswerFeedback,
  'homeworkId' | 'exerciseId' | 'questionId' | 'studentId' | 'comment' | 'grade'
>;

interface Submission {
  homeworkId: string;
  /** Membership id of the teacher. */
  memberId: string;
  /** Handed back to the students; else only saved. */
  publish: boolean;
  /** As they were sent. */
  homeworkFeedbacks: ExerciseAnswerFeedback[];
  /** The app sends them by itself: no screen waits for the outcome. */
  isRepeat?: boolean;
}

export interface FeedbackActions {
  /** `at` is when it was given, by the school's clock. */
  NEW_HOMEWORK_FEEDBACK: { feedbackCore: FeedbackCore; at?: number };
  HOMEWORK_FEEDBACK_SUBMIT_REQUEST: Submission;
  HOMEWORK_FEEDBACK_SUBMIT_SUCCESS: Submission & {
    /** Else an older request may yet undo them: they go on waiting. */
    isForGood: boolean;
  };
  HOMEWORK_FEEDBACK_SUBMIT_FAILED: Failed;
  FEEDBACK_FETCH_SUCCESS: {
    feedbacks: ExerciseAnswerFeedback[];
    /** Nothing that was sent before could arrive any more. */
    isOver?: boolean;
  };
}
