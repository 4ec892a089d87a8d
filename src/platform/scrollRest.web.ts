import { type RefObject, useEffect, useLayoutEffect, useRef } from 'react';
import type { ScrollViewInstance, ScrollViewProps } from 'react-native';
import type { ScrollRest } from './scrollRest';

/**
 * No props are needed: the styles of the pages make the view stop at whole ones. `pagingEnabled` would put another view
 * around each page, and draw all of these again whenever a page is turned.
 */
const nothing: ScrollViewProps = {};

/** In browsers a `ScrollView` doesn't tell when it is dragged, or comes to rest. Its HTML element does. */
export function useScrollRest(scroller: RefObject<ScrollViewInstance | null>, told: ScrollRest): ScrollViewProps {
  const latest = useRef(told);
  useLayoutEffect(() => {
    latest.current = told;
  });
  useEffect(() => {
    const element: unknown = scroller.current?.getScrollableNode();
    if (!(element instanceof HTMLElement)) return;
    let isDragged = false;
    let width = element.clientWidth;
    /**
     * Whether the width has changed: then `onResized` is called. That happens also when a covered screen returns, since
     * its width was 0.
     */
    const isResized = () => {
      if (element.clientWidth === width) return false;
      width = element.clientWidth;
      latest.current.onResized();
      return true;
    };
    const listeners = {
      touchmove() {
        isDragged = true;
      },
      touchend() {
        isDragged = false;
      },
      scroll() {
        if (isDragged) latest.current.onHold();
      },
      scrollend() {
        isDragged = false; // the end of a touch is not heard when what was touched is gone
        // If a new width has moved the pages, this event comes before the observer below hears of the width.
        if (!isResized()) latest.current.onRest({ x: element.scrollLeft, y: element.scrollTop });
      },
    };
    const sizes = new ResizeObserver(isResized);
    sizes.observe(element);
    const entries = Object.entries(listeners);
    for (const [name, run] of entries) element.addEventListener(name, run, { passive: true });
    return () => {
      sizes.disconnect();
      for (const [name, run] of entries) element.removeEventListener(name, run);
    };
  }, [scroller]);
  return nothing;
}
