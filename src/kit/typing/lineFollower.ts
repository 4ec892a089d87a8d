import { createContext } from 'react';
import type { ScrollViewInstance, ViewInstance } from 'react-native';
import type { Stop } from '@/platform/listeners';
import { findInScrollView } from '../lists/findInScrollView';

/** Where somebody writes: the field with its buttons, and how far above its lower edge the line is. */
interface WrittenLine {
  getArea(): ViewInstance | null;
  getHeightBelow(): number;
}

/** In points: the room for a line and the buttons under it. */
const reach = 75;

/** Scrolls to the line that is being written, whenever it may have left the view. */
export function createLineFollower(getScrollView: () => ScrollViewInstance | null | undefined) {
  let line: WrittenLine | null = null;

  async function show() {
    const scrollView = getScrollView();
    const places = await findInScrollView(scrollView, line?.getArea());
    if (!line || !scrollView || !places) return;

    const { seen, all, found } = places;
    let { top, bottom } = found;
    if (bottom - top > seen.bottom - seen.top) {
      const middle = bottom - line.getHeightBelow();
      top = Math.max(top, middle - reach);
      bottom = Math.min(bottom, middle + reach);
    }
    const distance = bottom > seen.bottom ? bottom - seen.bottom : Math.min(0, top - seen.top);
    if (distance === 0) return;
    // A new line is scrolled to at once: the next letter would stop a slow scroll on its way.
    scrollView.scrollTo({ y: seen.top - all.top + distance, animated: Math.abs(distance) > reach });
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
