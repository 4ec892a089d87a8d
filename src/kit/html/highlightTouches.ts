import { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { Placed } from '../lists/findInScrollView';

export interface HighlightCallbacks {
  /** Called at a press on a highlighted paragraph. `highlight` is its first one. */
  onHighlightPress?(root: Placed | null, highlight: ChapterHighlight): void;
  /** Here, and at a double press, `highlight` is new, not saved yet, and covers the whole paragraph. */
  onHighlightLongPress?(root: Placed | null, highlight: ChapterHighlight): void;
  onHighlightDoublePress?(root: Placed | null, highlight: ChapterHighlight): void;
}

/** What the presses on a paragraph mean. */
export function getHighlightTouches(
  html: string,
  highlight: ChapterHighlight | undefined,
  callbacks: HighlightCallbacks,
) {
  const { onHighlightPress, onHighlightLongPress, onHighlightDoublePress } = callbacks;
  const whole = () => ChapterHighlight.load({ chapterId: '', content: html });
  return {
    onPress: onHighlightPress && ((root: Placed | null) => highlight && onHighlightPress(root, highlight)),
    onLongPress: onHighlightLongPress && ((root: Placed | null) => onHighlightLongPress(root, whole())),
    onDoublePress: onHighlightDoublePress && ((root: Placed | null) => onHighlightDoublePress(root, whole())),
  };
}
