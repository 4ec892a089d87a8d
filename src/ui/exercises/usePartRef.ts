import { useCallback } from 'react';
import type { ViewInstance } from 'react-native';
import type { Choice } from '@/model/models/Choice';
import type { ExerciseQuestion } from '@/model/models/Question';
import type { Cell } from '@/model/records/chapter';

/** A question, one of its choices, or the cells of a context, a wording or a solution: the very record. */
export type ExercisePart = ExerciseQuestion | Choice | readonly Cell[];

/** Told the view that shows a part, for screens that scroll to it; null once it is gone. */
export type PartsGetter = (view: ViewInstance | null, part: ExercisePart) => void;

/** For the view that shows the part: it must not be collapsed while a screen asks for it. */
export function usePartRef(refsGetter: PartsGetter | undefined, part: ExercisePart) {
  const ref = useCallback((view: ViewInstance | null) => refsGetter?.(view, part), [refsGetter, part]);
  return refsGetter ? { ref, collapsable: false } : null;
}
