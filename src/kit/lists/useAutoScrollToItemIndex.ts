import { useCallback, useEffect, useRef, useState } from 'react';
import type { ScrollViewInstance } from 'react-native';

interface AutoScroll {
  selectedIndex: number;
  itemWidth: number;
  /** On each side of an item. */
  itemHorizontalMargin: number;
  animated?: boolean;
}

/** Keeps the selected item of a horizontal row at its beginning. */
export function useAutoScrollToItemIndex({
  selectedIndex,
  itemWidth,
  itemHorizontalMargin,
  animated = true,
}: AutoScroll) {
  const scrollViewRef = useRef<ScrollViewInstance>(null);
  const [isLayoutReady, setLayoutReady] = useState(false);
  const onLayoutReady = useCallback(() => setLayoutReady(true), []);
  const x = (itemWidth + 2 * itemHorizontalMargin) * selectedIndex;
  useEffect(() => {
    if (isLayoutReady) scrollViewRef.current?.scrollTo({ x, y: 0, animated });
  }, [isLayoutReady, x, animated]);
  return { scrollViewRef, onLayoutReady };
}
