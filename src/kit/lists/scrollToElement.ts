import type { ScrollViewInstance, ViewInstance } from 'react-native';
import { findInScrollView } from './findInScrollView';

/**
 * Brings the element's top to the top of the view, or below what stays pinned there. Does nothing for what is not
 * mounted any more.
 */
export async function scrollToElement(
  scrollView: ScrollViewInstance | null,
  element: ViewInstance | null,
  pinnedHeight = 0,
) {
  const places = await findInScrollView(scrollView, element);
  if (places) scrollView?.scrollTo({ y: places.found.top - places.all.top - pinnedHeight, animated: true });
}
