import type { ScrollView, View } from 'react-native';
import { logError } from '@/common/reports/log';

/**
 * Brings the element's top to the top of the view, or below what stays pinned there. Does nothing for what is not
 * mounted any more.
 */
export function scrollToElement(scrollView: ScrollView | null, element: View | null, pinnedHeight = 0) {
  const container = scrollView?.getNativeScrollRef();
  if (!scrollView || !container || !element) return;
  element.measureLayout(container, (_x, y) => {
    try {
      scrollView.scrollTo({ y: y - pinnedHeight, animated: true });
    } catch (error) {
      logError(error);
    }
  });
}
