import { debounce, minBy } from 'es-toolkit';
import { type RefObject, useEffect, useLayoutEffect, useMemo } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { findInScrollView, measure, type Placed } from '@/kit/lists/findInScrollView';
import type { Anchor } from '../cells/PageContext';

interface Page {
  scrollView: RefObject<ScrollViewInstance | null>;
  anchors: ReadonlyMap<Anchor, Placed>;
}

/** From the last movement until the page is at rest. In ms. */
const rest = 150;
/** After the text has wrapped anew the pictures go on changing their heights. In ms. */
const settling = 1000;

/**
 * For the scroll view of a page: the text that was read stays in view when all of it wraps anew. That happens when the
 * device turns, and with each other `layout`.
 */
export function useKeptPlace({ scrollView, anchors }: Page, layout: string) {
  const keeper = useMemo(() => {
    let kept: { record: Anchor; distance: number; height: number } | null = null;
    let wrappedAt = Number.NEGATIVE_INFINITY;
    const isSettling = () => performance.now() - wrappedAt < settling;

    const remember = debounce(async () => {
      const places = await findInScrollView(scrollView.current, [...anchors.values()][0]);
      if (!places || isSettling()) return;
      const { top } = places.seen;
      const found = await Promise.all(
        [...anchors].map(async ([record, view]) => ({ record, ...(await measure(view)) })),
      );
      const closest = minBy(found, (one) => Math.abs(one.top - top));
      kept = closest
        ? { record: closest.record, distance: closest.top - top, height: closest.bottom - closest.top }
        : null;
    }, rest);

    async function restore() {
      const place = kept;
      const places = place && (await findInScrollView(scrollView.current, anchors.get(place.record)));
      if (!places || !isSettling()) return;
      const { seen, all, found } = places;
      // Who was in the middle of it is there again, however long it has become.
      const growth = place.distance < 0 && place.height ? (found.bottom - found.top) / place.height : 1;
      const distance = place.distance * growth;
      if (Math.abs(found.top - seen.top - distance) < 1) return;
      scrollView.current?.scrollTo({ y: found.top - all.top - distance, animated: false });
    }
    /** What has wrapped the text so far: the width of the page, and all else that does. */
    const causes = new Map<string, unknown>();
    const follow = (cause: string, now: unknown) => {
      if (causes.has(cause) && causes.get(cause) !== now) wrappedAt = performance.now();
      causes.set(cause, now);
    };
    return {
      remember,
      follow,
      props: {
        onContentSizeChange(width: number) {
          follow('width', width);
          if (isSettling()) void restore();
        },
        onScrollBeginDrag() {
          wrappedAt = Number.NEGATIVE_INFINITY;
        },
      },
    };
  }, [scrollView, anchors]);
  useEffect(() => keeper.remember.cancel, [keeper]);
  useLayoutEffect(() => keeper.follow('layout', layout), [keeper, layout]);
  return keeper;
}
