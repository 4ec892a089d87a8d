import { Confetti } from '@/kit/feedback/Confetti';
import { animationDuration } from './animationDuration';
import { useTimeout } from './useTimeout';

/** Once for each opening, when the grade has counted up. */
export function FullMarksConfetti({ hasFullMarks }: { hasFullMarks: boolean }) {
  const isDue = useTimeout(animationDuration.PERFORMANCE_BAR, hasFullMarks);
  const isOver = useTimeout(animationDuration.CONFETTI, isDue);
  return hasFullMarks && isDue && !isOver && <Confetti loop pieceCount={75} />;
}
