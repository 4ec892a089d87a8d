import type { ActivityStatusSnapshot } from './statusClock';

type Access = { canAccessActivityAfterDeadline: boolean };

/** An exam is handed in once. */
export const shouldExamCardNotBeInteractable = ({
  hasActivityStarted,
  hasBeenSubmitted,
  isClosedForStudent,
  canAccessActivityAfterDeadline,
}: Access & Pick<ActivityStatusSnapshot, 'hasActivityStarted' | 'hasBeenSubmitted' | 'isClosedForStudent'>) =>
  !hasActivityStarted || (isClosedForStudent ? !canAccessActivityAfterDeadline : hasBeenSubmitted);

/** Goes by the clock alone: closed early by the teacher, it can still be opened until its end. */
export const shouldNonExamCardNotBeInteractable = ({
  hasActivityStarted,
  hasActivityEnded,
  canAccessActivityAfterDeadline,
}: Access & Pick<ActivityStatusSnapshot, 'hasActivityStarted' | 'hasActivityEnded'>) =>
  !hasActivityStarted || (hasActivityEnded && !canAccessActivityAfterDeadline);
