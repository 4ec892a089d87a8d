import type { Span } from '@/kit/lists/findInScrollView';

export interface ScrollOptions {
  /** Left free above the target. */
  marginTop?: number;
  /** "default" is like "top", but never scrolls beyond the end of the page. */
  anchoringMode?: 'default' | 'top' | 'center';
  onlyIfOutOfScreen?: boolean;
}

interface Places {
  /** The part of the window that shows the page. */
  seen: Span;
  /** The whole page. */
  all: Span;
  found: Span;
  windowHeight: number;
}

/** In points. A header may lie over this much of the page. */
const coveredHeight = 50;

/** The scroll position that shows a target, in points from the top of the page. Null: the page stays where it is. */
export function getScrollGoal(
  { seen, all, found, windowHeight }: Places,
  { marginTop = 60, anchoringMode = 'default', onlyIfOutOfScreen = false }: ScrollOptions = {},
): number | null {
  const isInSight = found.top >= seen.top + coveredHeight && found.bottom <= seen.bottom;
  if (onlyIfOutOfScreen && isInSight) return null;
  const distance = found.top - all.top - marginTop;
  if (distance <= 0) return isInSight ? null : 0;
  if (anchoringMode === 'top') return distance;
  const height = found.bottom - found.top;
  const goal = anchoringMode === 'center' ? distance - (windowHeight - height - marginTop) / 2 : distance;
  const end = all.bottom - all.top - (seen.bottom - seen.top);
  return Math.max(0, Math.min(goal, end));
}
