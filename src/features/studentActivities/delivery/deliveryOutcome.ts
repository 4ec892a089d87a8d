import type { Outcome } from '@/actions/answers/sendAnswers';
import type { Refusal } from '@/actions/answers/submitHomeworkAnswers';
import type { getDeliveryEventsByActivityType } from '@/model/activities/eventProperties';

/** Each has a view of its own. */
export type OutcomeName = Exclude<Outcome['kind'], 'refused'> | Refusal;

export const getOutcomeName = (outcome: Outcome): OutcomeName =>
  outcome.kind === 'refused' ? outcome.reason : outcome.kind;

type EventKey = keyof ReturnType<typeof getDeliveryEventsByActivityType>;

const unexpected: [EventKey, string] = ['unexpectedError', 'Unexpected error in homework delivery'];

/** The event of each outcome, and its name at the customer messaging. */
export const outcomeEvents: Record<OutcomeName, [EventKey, intercom?: string]> = {
  delivered: ['finished', 'Finished homework delivery'],
  'too late': ['afterDeadline', 'Attempted to submit homework after deadline'],
  'already delivered': ['alreadyDelivered'],
  forbidden: ['unknownForbidden'],
  elsewhere: ['unknownForbidden'],
  'not found': ['notFound'],
  'no line': ['connectionError', 'Connection error in homework delivery'],
  photo: unexpected,
  mismatch: unexpected,
  failed: unexpected,
};
