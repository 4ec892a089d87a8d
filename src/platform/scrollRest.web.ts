import { type RefObject, useEffect, useLayoutEffect, useRef } from 'react';
import type { ScrollViewInstance, ScrollViewProps } from 'react-native';
import type { ScrollRest } from './scrollRest';

/** To stop at pages, the toolkit would draw a view around each of them, anew at every turn: their styles say it. */
const nothing: ScrollViewProps = {};

/** The browser's toolkit tells neither; the element itself does, after touch, keys and jumps alike. */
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
    /** A covered screen has none. Its pages move as soon as it is seen again. */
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
        // The end of a move is told before the change of the size that caused it.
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
