import { debounce, minBy } from 'es-toolkit';
import { type RefObject, useEffect, useLayoutEffect, useMemo } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { findInScrollView, measure, type Placed } from '@/kit/lists/findInScrollView';
import type { Anchor } from '../cells/PageContext';

interface Page {
  scrollView: RefObject<ScrollViewInstance | null>;
  anchors: ReadonlyMap<Anchor, Placed>;
}

/** In ms. A page that has not moved for this time is at rest. */
const rest = 150;
/** In ms. For this time after the text has wrapped anew, pictures may still change their heights. */
const settling = 1000;

/**
 * For the scroll view of a page: whatever was being read stays in view when the text wraps anew. The text does so when
 * the device turns, and whenever `layout` changes.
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
      // Whoever was in the middle of a text is in its middle again, however long it has become.
      const growth = place.distance < 0 && place.height ? (found.bottom - found.top) / place.height : 1;
      const distance = place.distance * growth;
      if (Math.abs(found.top - seen.top - distance) < 1) return;
      scrollView.current?.scrollTo({ y: found.top - all.top - distance, animated: false });
    }
    /** The last width of the page, and the last `layout`. When one of them changes, the text wraps anew. */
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
