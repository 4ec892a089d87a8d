import { useCallback } from 'react';
import type { ViewInstance } from 'react-native';
import type { Choice } from '@/model/models/Choice';
import type { ExerciseQuestion } from '@/model/models/Question';
import type { Cell } from '@/model/records/chapter';

/**
 * A question, one of its choices, or the cells of a context, a wording or a solution. Always the object that is drawn,
 * not a copy: screens find a part by comparing objects.
 */
export type ExercisePart = ExerciseQuestion | Choice | readonly Cell[];

/** Gets the view that shows a part, for screens that scroll to it; null once it is gone. */
export type PartsGetter = (view: ViewInstance | null, part: ExercisePart) => void;

/** Props for the view that shows a part. React Native may leave out plain views: a screen could not scroll to them. */
export function usePartRef(refsGetter: PartsGetter | undefined, part: ExercisePart) {
  const ref = useCallback((view: ViewInstance | null) => refsGetter?.(view, part), [refsGetter, part]);
  return refsGetter ? { ref, collapsable: false } : null;
}
