import { createContext, type ReactNode, useMemo } from 'react';

interface ActivityFeedbackRights {
  /** True: comments can be written, and `canEditAnswerGrade` decides about grades. False: both can only be read. */
  canEditFeedback?: boolean;
  canEditAnswerGrade: boolean;
  /** Shows the grade to those who only read. */
  showGrade: boolean;
}

/** Which parts of the teacher's feedback a screen shows under its answers, and lets people change. Null: none. */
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
