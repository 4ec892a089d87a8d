import type { Outcome } from '@/actions/answers/sendAnswers';
import type { Refusal } from '@/actions/answers/submitHomeworkAnswers';
import type { Route } from '@/kit/navigation';
import type { getDeliveryEventsByActivityType } from '@/model/activities/eventProperties';

/** `TryingToDeliverActivityScene` has a view for each of these outcomes. */
export type OutcomeName = Exclude<Outcome['kind'], 'refused'> | Refusal;

export const getOutcomeName = (outcome: Outcome): OutcomeName =>
  outcome.kind === 'refused' ? outcome.reason : outcome.kind;

/** The screen on which the student goes on; null where the page of the hand-in itself shows the outcome. */
export function getRouteAfter(outcome: Outcome, activityId: string): Route | null {
  switch (getOutcomeName(outcome)) {
    case 'elsewhere':
      return { screen: 'ExamOpenInAnotherDevice', props: { examId: activityId } };
    case 'goes on':
      return { screen: 'StudentHomeworkView', props: { activityId, opensAt: 'exercises' } };
    case 'new questions':
      return { screen: 'StudentHomeworkView', props: { activityId, opensAt: 'new questions' } };
    default:
      return null;
  }
}

type EventKey = keyof ReturnType<typeof getDeliveryEventsByActivityType>;

const unexpected: [EventKey, string] = ['unexpectedError', 'Unexpected error in homework delivery'];

/** The event of each outcome, and its name for Intercom. Null where the student goes back to the questions. */
export const outcomeEvents: Record<OutcomeName, [EventKey, intercom?: string] | null> = {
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
  'goes on': null,
  'new questions': null,
};
