import { createContext, type ReactNode, useMemo } from 'react';
import type { User } from '@/model/models/User';

/** What the cards of an activity's exercises share. */
export interface StudentActivity {
  activityId: string;
  /** Opens the photos of one question's answer. */
  activityPhotoHandler: (exerciseId: string) => (questionId: string) => void;
  hasAccessToSolutions: boolean;
  /** Closed for the student: answers can no longer change. */
  hasExceededDeadline: boolean;
  onQuestionSolutionDisplayToggle(
    questionId: string,
    questionIndex: number,
    exerciseId: string,
    exerciseIndex?: number,
  ): void;
  questionIdsDisplayingSolutions: ReadonlySet<string>;
  user: User;
}

export const StudentActivityContext = createContext<StudentActivity | null>(null);

/** Gives the cards the same object until a field changes: otherwise each render would draw all of them anew. */
export function StudentActivityContextProvider({ children, ...shared }: StudentActivity & { children: ReactNode }) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: all fields, which are always the same ones
  const value = useMemo(() => shared, Object.values(shared));
  return <StudentActivityContext value={value}>{children}</StudentActivityContext>;
}
