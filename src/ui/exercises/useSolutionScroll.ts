import { useCallback, useEffect, useRef } from 'react';
import type { ScrollViewInstance, ViewInstance } from 'react-native';
import { scrollToElement } from '@/kit/lists/scrollToElement';
import { getFirstVisiblePartOfSolution } from '@/model/exercises/solutionParts';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { PartsGetter } from './usePartRef';

/**
 * Scrolls to the solution when it is opened. `exercise` must be the very object that is drawn: in a copy of it, the
 * solution would not be found.
 */
export function useSolutionScroll(exercise: ExerciseV2, isOpen: boolean) {
  const scrollView = useRef<ScrollViewInstance>(null);
  const solution = useRef<ViewInstance>(null);
  const firstPart = getFirstVisiblePartOfSolution(exercise);
  const refsGetter: PartsGetter = useCallback(
    (view, part) => {
      if (part === firstPart) solution.current = view;
    },
    [firstPart],
  );

  const wasOpen = useRef(isOpen);
  useEffect(() => {
    const isOpened = isOpen && !wasOpen.current;
    wasOpen.current = isOpen;
    if (!isOpened) return;
    const frame = requestAnimationFrame(() => scrollToElement(scrollView.current, solution.current));
    return () => cancelAnimationFrame(frame);
  }, [isOpen]);

  return { scrollView, refsGetter };
}
