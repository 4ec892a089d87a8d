import { clamp } from 'es-toolkit';
import { type RefObject, useCallback, useEffect, useRef } from 'react';
import type { FlatList, FlatListProps } from 'react-native';
import { useLatest } from '../useLatest';

export type ScrollToRow = { index: number; animated?: boolean; viewOffset?: number; viewPosition?: number };

/** The list can't scroll to a row that it has not measured yet. It gets so many tries, each from nearer to the row. */
const mostAttempts = 10;

/** Scrolls to a row, or to the nearest that there is. React Native's own function throws for rows that aren't there. */
export function useScrollToRow<Item>(list: RefObject<FlatList<Item> | null>, count: number, first: ScrollToRow | null) {
  const wanted = useRef(first);
  const attempts = useRef(0);
  const latestCount = useLatest(count);
  const follow = useCallback(() => {
    const to = wanted.current;
    if (!to || latestCount.current === 0 || !list.current) return;
    wanted.current = null;
    list.current.scrollToIndex({ ...to, index: clamp(to.index, 0, latestCount.current - 1) });
  }, [list, latestCount]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the rows may come later
  useEffect(() => {
    const timer = setTimeout(follow, 0);
    return () => clearTimeout(timer);
  }, [count, follow]);

  const retry = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(retry.current), []);

  const onScrollToIndexFailed: FlatListProps<Item>['onScrollToIndexFailed'] = ({ index, averageItemLength }) => {
    list.current?.scrollToOffset({ offset: index * averageItemLength, animated: false });
    attempts.current += 1;
    if (attempts.current > mostAttempts) return;
    wanted.current ??= { index, animated: false };
    retry.current = setTimeout(follow, 50);
  };
  return {
    scrollTo(to: ScrollToRow) {
      wanted.current = to;
      attempts.current = 0;
      follow();
    },
    onScrollToIndexFailed,
  };
}
