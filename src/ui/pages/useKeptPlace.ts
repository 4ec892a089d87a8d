import { debounce, minBy } from 'es-toolkit';
import { type RefObject, useEffect, useMemo } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { findInScrollView, measure, type Placed } from '@/kit/lists/findInScrollView';
import type { Anchor } from '../cells/PageContext';

interface Page {
  scrollView: RefObject<ScrollViewInstance | null>;
  anchors: ReadonlyMap<Anchor, Placed>;
}

/** From the last movement until the page is at rest. In ms. */
const rest = 150;
/** After a turn of the device the pictures go on changing their heights. In ms. */
const settling = 1000;

/** For the scroll view of a page: the text that was read stays in view when a turn of the device wraps it anew. */
export function useKeptPlace({ scrollView, anchors }: Page) {
  const keeper = useMemo(() => {
    let kept: { record: Anchor; distance: number } | null = null;
    let width = 0;
    let turnedAt = Number.NEGATIVE_INFINITY;
    const isSettling = () => performance.now() - turnedAt < settling;

    const remember = debounce(async () => {
      const places = await findInScrollView(scrollView.current, [...anchors.values()][0]);
      if (!places || isSettling()) return;
      const { top } = places.seen;
      const found = await Promise.all(
        [...anchors].map(async ([record, view]) => ({ record, ...(await measure(view)) })),
      );
      const closest = minBy(found, (one) => Math.abs(one.top - top));
      kept = closest ? { record: closest.record, distance: closest.top - top } : null;
    }, rest);

    async function restore() {
      const place = kept;
      const places = place && (await findInScrollView(scrollView.current, anchors.get(place.record)));
      if (!places || !isSettling()) return;
      const { seen, all, found } = places;
      if (Math.abs(found.top - seen.top - place.distance) < 1) return;
      scrollView.current?.scrollTo({ y: found.top - all.top - place.distance, animated: false });
    }
    return {
      remember,
      props: {
        onContentSizeChange(newWidth: number) {
          if (width && width !== newWidth) turnedAt = performance.now();
          width = newWidth;
          if (isSettling()) void restore();
        },
        onScrollBeginDrag() {
          turnedAt = Number.NEGATIVE_INFINITY;
        },
      },
    };
  }, [scrollView, anchors]);
  useEffect(() => keeper.remember.cancel, [keeper]);
  return keeper;
}
