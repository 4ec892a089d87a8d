import { createContext, type ReactNode, useMemo } from 'react';

interface ActivityFeedbackRights {
  /** Comments may be written, and grades given if `canEditAnswerGrade` says so; else both are only read. */
  canEditFeedback?: boolean;
  canEditAnswerGrade: boolean;
  /** To those who only read. */
  showGrade: boolean;
}

/** What the answers of a screen show of their teacher's feedback. Null: nothing. */
export const ActivityFeedbackContext = createContext<ActivityFeedbackRights | null>(null);

export function ActivityFeedbackContextProvider({
  canEditFeedback,
  canEditAnswerGrade = false,
  showGrade = false,
  children,
}: Partial<ActivityFeedbackRights> & { children: ReactNode }) {
  const rights = useMemo(
    () => ({ canEditFeedback, canEditAnswerGrade, showGrade }),
    [canEditFeedback, canEditAnswerGrade, showGrade],
  );
  return <ActivityFeedbackContext value={rights}>{children}</ActivityFeedbackContext>;
}
