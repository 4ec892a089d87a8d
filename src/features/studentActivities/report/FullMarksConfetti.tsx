import { Confetti } from '@/kit/feedback/Confetti';
import { animationDuration } from './animationDuration';
import { useTimeout } from './useTimeout';

/** Falls once each time the report opens, after the grade has counted up. */
export function FullMarksConfetti({ hasFullMarks }: { hasFullMarks: boolean }) {
  const isDue = useTimeout(animationDuration.PERFORMANCE_BAR, hasFullMarks);
  const isOver = useTimeout(animationDuration.CONFETTI, isDue);
  return hasFullMarks && isDue && !isOver && <Confetti loop pieceCount={75} />;
}
