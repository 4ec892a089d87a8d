import { useContext, useEffect, useState } from 'react';
import { InViewContext } from '@/kit/contexts/InViewContext';

/** How many answers a page draws in each frame. A whole class at once would block the app for longer than a swipe. */
const perFrame = 4;
/** How many answers a page beside the one in view draws: as many as a swipe brings into view. */
const besideView = 8;

/** How many of the answers of a page are drawn by now. */
export function useGrowingCount(total: number) {
  const isInView = useContext(InViewContext);
  const [count, setCount] = useState(perFrame);
  useEffect(() => {
    if (count === Infinity || (!isInView && count >= besideView)) return;
    // Once all are drawn there is no limit any more: else an answer that comes later would push the last one out.
    const frame = requestAnimationFrame(() => setCount(count < total ? count + perFrame : Infinity));
    return () => cancelAnimationFrame(frame);
  }, [count, isInView, total]);
  return count;
}
