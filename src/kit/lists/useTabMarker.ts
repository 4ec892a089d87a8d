import { useContext, useEffect, useRef, useState } from 'react';
import { Animated, Easing, type LayoutRectangle, type ScrollViewInstance } from 'react-native';
import { OrientationContext } from '../contexts/OrientationContext';

/** Keeps the marker under the selected tab, and that tab in the middle of the bar as far as it scrolls. */
export function useTabMarker(selected: string | undefined) {
  const { windowWidth } = useContext(OrientationContext);
  const scroller = useRef<ScrollViewInstance>(null);
  const [marker] = useState(() => ({ left: new Animated.Value(0), width: new Animated.Value(0) }));
  const measured = useRef({
    tabs: new Map<string, LayoutRectangle>(),
    barWidth: 0,
    /** Null until the marker has its first place. */
    markedLeft: null as number | null,
  });

  useEffect(() => {
    const { tabs, barWidth, markedLeft } = measured.current;
    const tab = tabs.get(selected ?? '');
    if (!tab || markedLeft === null) return;
    const distance = Math.abs(markedLeft - tab.x);
    const duration = distance > 1 ? (Math.log(distance) / Math.log(windowWidth)) * 300 : 0;
    measured.current.markedLeft = tab.x;
    scroller.current?.scrollTo({ x: getScroll(tab, barWidth), animated: true });
    const ease = Easing.out(Easing.cubic);
    Animated.parallel([
      Animated.timing(marker.left, { toValue: tab.x, duration, easing: ease, useNativeDriver: true }),
      Animated.timing(marker.width, { toValue: tab.width, duration, useNativeDriver: false }),
    ]).start();
  }, [selected, windowWidth, marker]);

  const place = () => {
    const { tabs, barWidth } = measured.current;
    const tab = tabs.get(selected ?? '');
    if (!tab || !barWidth) return;
    measured.current.markedLeft = tab.x;
    marker.left.setValue(tab.x);
    marker.width.setValue(tab.width);
    scroller.current?.scrollTo({ x: getScroll(tab, barWidth), animated: false });
  };
  return {
    scroller,
    marker,
    measureTab(name: string, layout: LayoutRectangle) {
      // A home keeps the tabs that it hides, and those measure nothing.
      if (layout.width === 0) return;
      measured.current.tabs.set(name, layout);
      if (name === selected) place();
    },
    measureBar(width: number) {
      if (width === 0) return;
      measured.current.barWidth = width;
      if (measured.current.markedLeft === null) place();
    },
  };
}

const getScroll = ({ x, width }: LayoutRectangle, barWidth: number) => Math.max(x - barWidth / 2 + width / 2, 0);
