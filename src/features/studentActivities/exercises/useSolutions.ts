import { useCallback, useRef, useState } from 'react';
import { track } from '@/common/reports/track';
import { EXERCISE_EVENTS } from '@/model/exercises/exerciseEvents';

/** Which questions show their solution. */
export function useSolutions() {
  const [questionIdsDisplayingSolutions, setShown] = useState<ReadonlySet<string>>(new Set());
  const shownNow = useRef(questionIdsDisplayingSolutions);
  const onQuestionSolutionDisplayToggle = useCallback(
    (questionId: string, questionIndex: number, exerciseId: string, exerciseIndex?: number) => {
      const next = new Set(shownNow.current);
      const isHidden = next.delete(questionId);
      if (!isHidden) next.add(questionId);
      shownNow.current = next;
      setShown(next);
      track(isHidden ? EXERCISE_EVENTS.SolutionHidden : EXERCISE_EVENTS.SolutionShown, {
        'Accessed From': 'Homework Exercise',
        'Exercise Id': exerciseId,
        'Exercise Number': Number.isInteger(exerciseIndex) ? Number(exerciseIndex) + 1 : '-',
        'Question Number': questionIndex + 1,
        'Question Id': questionId,
      });
    },
    [],
  );
  return { questionIdsDisplayingSolutions, onQuestionSolutionDisplayToggle };
}
