import { useContext, useEffect, useState } from 'react';
import { InViewContext } from '@/kit/contexts/InViewContext';

/** What a page opens with, and what each frame adds: the panels of a whole class take longer than a swipe. */
const perFrame = 4;
/** As many as a swipe brings into view. */
const besideView = 8;

/** How many of the answers of a page are drawn by now. */
export function useGrowingCount(total: number) {
  const isInView = useContext(InViewContext);
  const [count, setCount] = useState(perFrame);
  useEffect(() => {
    if (count === Infinity || (!isInView && count >= besideView)) return;
    // Once all are there none may leave again: an answer that comes later would take the place of the last one.
    const frame = requestAnimationFrame(() => setCount(count < total ? count + perFrame : Infinity));
    return () => cancelAnimationFrame(frame);
  }, [count, isInView, total]);
  return count;
}
