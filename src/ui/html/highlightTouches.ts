import type { View } from 'react-native';
import { ChapterHighlight } from '@/model/models/ChapterHighlight';

export interface HighlightCallbacks {
  /** A press on a marked paragraph, with its first mark. */
  onHighlightPress?(root: View | null, highlight: ChapterHighlight): void;
  /** Asks for a mark of the whole paragraph. */
  onHighlightLongPress?(root: View | null, highlight: ChapterHighlight): void;
  onHighlightDoublePress?(root: View | null, highlight: ChapterHighlight): void;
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
    onPress: onHighlightPress && ((root: View | null) => highlight && onHighlightPress(root, highlight)),
    onLongPress: onHighlightLongPress && ((root: View | null) => onHighlightLongPress(root, whole())),
    onDoublePress: onHighlightDoublePress && ((root: View | null) => onHighlightDoublePress(root, whole())),
  };
}
