import { createContext } from 'react';
import type { ScrollView, View } from 'react-native';
import type { Stop } from '@/platform/listeners';

/** Where somebody writes: the field with its buttons, and how far above its lower edge the line is. */
export interface WrittenLine {
  getArea(): View | null;
  getHeightBelow(): number;
}

/** Room for a line and the buttons under it. */
const reach = 75;

const measure = (view: Pick<View, 'measureInWindow'>) =>
  new Promise<{ top: number; bottom: number }>((resolve) => {
    view.measureInWindow((_x, top, _width, height) => resolve({ top, bottom: top + height }));
  });

/** Scrolls to the line that is being written, whenever it may have left the view. */
export function createLineFollower(getScrollView: () => ScrollView | null | undefined) {
  let line: WrittenLine | null = null;

  async function show() {
    const scrollView = getScrollView();
    const area = line?.getArea();
    if (!line || !scrollView || !area) return;
    // The toolkit's types leave it out.
    const { getInnerViewRef } = scrollView as unknown as { getInnerViewRef(): View | null };
    const content = getInnerViewRef();
    const frame = scrollView.getNativeScrollRef();
    if (!content || !frame) return;
    const [seen, all, written] = await Promise.all([frame, content, area].map(measure));
    if (!seen || !all || !written) return;

    let { top, bottom } = written;
    if (bottom - top > seen.bottom - seen.top) {
      const middle = bottom - line.getHeightBelow();
      top = Math.max(top, middle - reach);
      bottom = Math.min(bottom, middle + reach);
    }
    const distance = bottom > seen.bottom ? bottom - seen.bottom : Math.min(0, top - seen.top);
    if (distance !== 0) scrollView.scrollTo({ y: seen.top - all.top + distance, animated: true });
  }

  return {
    show: () => void show(),
    follow(written: WrittenLine): Stop {
      line = written;
      void show();
      return () => {
        if (line === written) line = null;
      };
    },
  };
}

export const LineFollowerContext = createContext(createLineFollower(() => null));
