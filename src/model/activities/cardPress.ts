import type { ActivityStatusSnapshot } from './statusClock';

type Access = { canAccessActivityAfterDeadline: boolean };

/** A student who has handed in an exam can't open it again before it is closed for them. */
export const shouldExamCardNotBeInteractable = ({
  hasActivityStarted,
  hasBeenSubmitted,
  isClosedForStudent,
  canAccessActivityAfterDeadline,
}: Access & Pick<ActivityStatusSnapshot, 'hasActivityStarted' | 'hasBeenSubmitted' | 'isClosedForStudent'>) =>
  !hasActivityStarted || (isClosedForStudent ? !canAccessActivityAfterDeadline : hasBeenSubmitted);

/** Goes by the clock alone: an activity that its teacher has closed early can still be opened until its end. */
export const shouldNonExamCardNotBeInteractable = ({
  hasActivityStarted,
  hasActivityEnded,
  canAccessActivityAfterDeadline,
}: Access & Pick<ActivityStatusSnapshot, 'hasActivityStarted' | 'hasActivityEnded'>) =>
  !hasActivityStarted || (hasActivityEnded && !canAccessActivityAfterDeadline);
