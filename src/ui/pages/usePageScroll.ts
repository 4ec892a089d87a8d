/*
 * Keeps the views of a page's parts and scrolls to them. Views register through `onAnchor`; a
 * scroll measures the target, lets `getScrollGoal` choose the position and then moves the scroll
 * view.
 */
import { useMemo, useRef } from 'react';
import { Dimensions, type ScrollViewInstance } from 'react-native';
import { findInScrollView, type Placed } from '@/kit/lists/findInScrollView';
import { getHighlightables } from '@/model/highlights/getHighlightables';
import type { ContentBox } from '@/model/models/ContentBox';
import type { Anchor } from '../cells/PageContext';
import { getScrollGoal, type ScrollOptions } from './getScrollGoal';

/** Scrolls to the parts of a page. `anchors` holds the view of each box, cell and paragraph. */
export function usePageScroll() {
  const scrollView = useRef<ScrollViewInstance>(null);
  // Created once, so the functions and the map stay the same objects between draws and can serve
  // as dependencies.
  return useMemo(() => {
    const anchors = new Map<Anchor, Placed>();

    async function scrollTo(target?: Placed | null, options?: ScrollOptions) {
      const places = await findInScrollView(scrollView.current, target);
      // Read at each scroll, because the height changes when the device turns.
      const windowHeight = Dimensions.get('window').height;
      const y = places && getScrollGoal({ ...places, windowHeight }, options);
      if (y !== null) scrollView.current?.scrollTo({ y, animated: true });
    }

    return {
      scrollView,
      anchors,
      // Records are matched by identity: a copy of a paragraph needs its own entry.
      onAnchor(record: Anchor, view: Placed | null) {
        if (view) anchors.set(record, view);
        else anchors.delete(record);
      },
      scrollTo,
      scrollToHighlight(boxes: readonly ContentBox[], id: string, options?: ScrollOptions) {
        const marked = boxes
          .flatMap(getHighlightables)
          .find(({ highlights }) => highlights.some((one) => one.id === id));
        return scrollTo(marked && anchors.get(marked), options);
      },
    };
  }, []);
}
