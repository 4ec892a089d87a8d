import { type RefObject, useCallback, useEffect, useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';

/** In ms. The plan scrolls to today once the days on the screen have not moved for this time. */
const rest = 100;

/** Scrolls to today after the plan has opened, but only once. */
export function useScrollToToday(scrollView: RefObject<ScrollViewInstance | null>, currentWeekDay: number) {
  const isWanted = useRef(true);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const leaveAsItIs = useCallback(() => {
    isWanted.current = false;
    clearTimeout(timer.current);
  }, []);
  useEffect(() => () => clearTimeout(timer.current), []);

  const registerWeekdayPosition = useCallback(
    (day: number, position: number) => {
      if (day !== currentWeekDay || !isWanted.current) return;
      clearTimeout(timer.current);
      timer.current = setTimeout(() => {
        isWanted.current = false;
        scrollView.current?.scrollTo({ y: position, animated: true });
      }, rest);
    },
    [currentWeekDay, scrollView],
  );
  return { registerWeekdayPosition, leaveAsItIs };
}
