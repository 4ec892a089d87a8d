import type { ScrollViewInstance, ViewInstance } from 'react-native';

export interface Span {
  top: number;
  bottom: number;
}

/** A view or a text that is on the screen. */
export type Placed = Pick<ViewInstance, 'measureInWindow'>;

/** Where a view stands in the window. Never resolves for a view that is gone. */
export const measure = (view: Placed) =>
  new Promise<Span>((resolve) => {
    view.measureInWindow((_x, top, _width, height) => resolve({ top, bottom: top + height }));
  });

/**
 * Measures a page and what stands on it, as they are at one moment. Some views of a browser answer at once and others
 * later, and the page may scroll meanwhile: then all are measured again.
 */
export async function measureWith<T>(page: Placed, measureOthers: () => Promise<T>): Promise<[Span, T]> {
  const before = await measure(page);
  const others = await measureOthers();
  const after = await measure(page);
  return before.top === after.top ? [before, others] : measureWith(page, measureOthers);
}

/** Where the view, the visible part of the scrolled content and the whole content stand in the window. */
export async function findInScrollView(scrollView?: ScrollViewInstance | null, view?: Placed | null) {
  if (!scrollView || !view) return null;
  // React Native's types leave this function out.
  const { getInnerViewRef } = scrollView as unknown as { getInnerViewRef(): ViewInstance | null };
  const content = getInnerViewRef();
  const frame = scrollView.getNativeScrollRef();
  if (!content || !frame) return null;
  const [all, [seen, found]] = await measureWith(content, () => Promise.all([measure(frame), measure(view)]));
  return { seen, all, found };
}
