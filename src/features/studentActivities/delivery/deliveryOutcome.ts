import type { getDeliveryEventsByActivityType } from '@/model/activities/eventProperties';
import type { AnswerSubmissionStatus } from '@/store/answers/submissionStatuses';

/** What the student is told of a hand-in that has ended. */
export type DeliveryOutcome =
  | 'homeworkDelivered'
  | 'deadlineExpired'
  | 'alreadyDelivered'
  | 'forbidden'
  | 'unexpectedError'
  | 'connectionProblem'
  | 'activityNotFound';

export function readOutcome(status: AnswerSubmissionStatus, isBrokenLine: boolean): DeliveryOutcome {
  if (status.success) return 'homeworkDelivered';
  if (status.alreadyDelivered) return 'alreadyDelivered';
  if (status.deadlineExceeded) return 'deadlineExpired';
  if (status.forbidden) return 'forbidden';
  if (isBrokenLine) return 'connectionProblem';
  return status.activityNotFound ? 'activityNotFound' : 'unexpectedError';
}

type EventKey = keyof ReturnType<typeof getDeliveryEventsByActivityType>;

/** The event of each outcome, and its name at the customer messaging. */
export const outcomeEvents: Record<DeliveryOutcome, [EventKey, intercom?: string]> = {
  homeworkDelivered: ['finished', 'Finished homework delivery'],
  deadlineExpired: ['afterDeadline', 'Attempted to submit homework after deadline'],
  alreadyDelivered: ['alreadyDelivered'],
  forbidden: ['unknownForbidden'],
  activityNotFound: ['notFound'],
  connectionProblem: ['connectionError', 'Connection error in homework delivery'],
  unexpectedError: ['unexpectedError', 'Unexpected error in homework delivery'],
};
