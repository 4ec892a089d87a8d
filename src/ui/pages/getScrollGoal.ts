import type { Span } from '@/kit/lists/findInScrollView';

export interface ScrollOptions {
  /** Left free above the target. */
  marginTop?: number;
  /** "default" stops at the end of the page; "top" may go beyond it. */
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

/** A header may lie over as much of the page. */
const coveredHeight = 50;

/** How far down the page goes to show a target; null when it stays where it is. */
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
