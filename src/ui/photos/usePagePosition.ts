import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { clamp } from '@/common/utils';
import { moving } from '@/platform/motion';

/** How far pages that lie side by side have been moved. Counted in pages, so that a turned device changes nothing. */
export function usePagePosition(selectedIndex: number, count: number) {
  const limit = (position: number) => clamp(position, 0, Math.max(0, count - 1));
  const [position] = useState(() => moving(limit(selectedIndex)));

  /** `now` is where the pages are, also while they move by themselves. `from` is where they were when a drag began. */
  const drag = useRef({ now: limit(selectedIndex), from: 0 });
  useEffect(() => {
    const id = position.addListener(({ value }) => {
      drag.current.now = value;
    });
    return () => position.removeListener(id);
  }, [position]);

  const goTo = (page: number) =>
    Animated.timing(position, {
      toValue: limit(page),
      duration: 250,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: true,
    }).start();

  const before = useRef({ selectedIndex, count });
  const follow = useEffectEvent(() => {
    const last = before.current;
    before.current = { selectedIndex, count };
    // After a removal the next photo has already taken the place of the removed one: nothing slides.
    if (count < last.count) position.setValue(limit(selectedIndex));
    else if (selectedIndex !== last.selectedIndex) goTo(selectedIndex);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: they say when to follow.
  useLayoutEffect(() => follow(), [selectedIndex, count]);

  return { position, drag, goTo, limit };
}
