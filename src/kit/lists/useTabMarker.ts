import { useCallback, useContext, useEffect, useRef, useState } from 'react';
import { Animated, Easing, type ScrollViewInstance, type ViewInstance } from 'react-native';
import { OrientationContext } from '../contexts/OrientationContext';

type Tab = Pick<ViewInstance, 'measure'>;

/** Keeps the marker under the selected tab, and that tab in the middle of the bar, as far as the bar scrolls. */
export function useTabMarker(selected: string | undefined) {
  const { windowWidth } = useContext(OrientationContext);
  const scroller = useRef<ScrollViewInstance>(null);
  const [marker] = useState(() => ({ left: new Animated.Value(0), width: new Animated.Value(0) }));
  const [tabs] = useState(() => new Map<string, Tab>());
  const barWidth = useRef(0);
  /** Null until the marker has its first place. */
  const markedLeft = useRef<number>(null);

  const place = useCallback(
    (slides: boolean) => {
      // Measured anew each time: browsers don't report that a tab has moved.
      tabs.get(selected ?? '')?.measure((x, _y, width) => {
        // A bar of tabs may lie on a hidden page of the home. It measures 0 there, which must not move the marker.
        if (!width || !barWidth.current) return;
        const distance = slides && markedLeft.current !== null ? Math.abs(markedLeft.current - x) : 0;
        markedLeft.current = x;
        scroller.current?.scrollTo({ x: Math.max(x - barWidth.current / 2 + width / 2, 0), animated: distance > 1 });
        if (distance <= 1) {
          marker.left.setValue(x);
          marker.width.setValue(width);
          return;
        }
        const duration = (Math.log(distance) / Math.log(windowWidth)) * 300;
        const ease = Easing.out(Easing.cubic);
        Animated.parallel([
          Animated.timing(marker.left, { toValue: x, duration, easing: ease, useNativeDriver: true }),
          Animated.timing(marker.width, { toValue: width, duration, useNativeDriver: false }),
        ]).start();
      });
    },
    [selected, windowWidth, marker, tabs],
  );
  useEffect(() => place(true), [place]);

  return {
    scroller,
    marker,
    holdTab(name: string, tab: Tab | null) {
      if (tab) tabs.set(name, tab);
      else tabs.delete(name);
    },
    tabChanged(name: string) {
      if (name === selected) place(false);
    },
    barChanged(width: number) {
      barWidth.current = width;
      place(false);
    },
  };
}
