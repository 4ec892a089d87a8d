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
  /** Whether the corrections are handed back to the students, or only saved. */
  publish: boolean;
}

export interface FeedbackActions {
  NEW_HOMEWORK_FEEDBACK: { feedbackCore: FeedbackCore };
  /** All changed corrections of the activity are being sent. */
  HOMEWORK_FEEDBACK_SUBMIT_REQUEST: Submission;
  /** `feedbacks` are all of the activity, as the school holds them now. */
  HOMEWORK_FEEDBACK_SUBMIT_SUCCESS: Submission & { feedbacks: ExerciseAnswerFeedback[] };
  HOMEWORK_FEEDBACK_SUBMIT_FAILED: Failed;
  FEEDBACK_FETCH_SUCCESS: { feedbacks: ExerciseAnswerFeedback[] };
}
