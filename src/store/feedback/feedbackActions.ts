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
}

export interface FeedbackActions {
  NEW_HOMEWORK_FEEDBACK: { feedbackCore: FeedbackCore };
  /** With all that was changed by now. */
  HOMEWORK_FEEDBACK_SUBMIT_REQUEST: Submission;
  /** `feedbacks` are all of the activity, as the school holds them now. */
  HOMEWORK_FEEDBACK_SUBMIT_SUCCESS: Submission & { feedbacks: ExerciseAnswerFeedback[] };
  HOMEWORK_FEEDBACK_SUBMIT_FAILED: Failed;
  FEEDBACK_FETCH_SUCCESS: { feedbacks: ExerciseAnswerFeedback[] };
}
