import { type ReactElement, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { ScrollView, type ScrollViewInstance } from 'react-native';
import { useScrollRest } from '@/platform/scrollRest';
import { createPageWatch } from './createPageWatch';

type ViewPagerProps = {
  /** A later change scrolls there. */
  initialPage?: number;
  /** Zero or negative: how much narrower than the window the pager is. */
  pageMargin?: number;
  /** The page on which the reader came to rest, also when it is the one that was left. */
  onPageSelected?: (event: { nativeEvent: { position: number } }) => void;
  windowWidth: number;
  /** The pages, each with a key and the style `wholePage`. */
  children: ReactElement[];
};

// Only browsers know these two.
const wholePages: object = { scrollSnapType: 'x mandatory' };
/** For each page: the pager stops there. */
export const wholePage: object = { scrollSnapAlign: 'start' };

/** The first page in view stays in view when all become wider. */
const stayOnPage = { minIndexForVisible: 0 };

/** Lays pages side by side and comes to rest on whole ones. */
export function ViewPager({ initialPage = 0, pageMargin = 0, onPageSelected, windowWidth, children }: ViewPagerProps) {
  const scroller = useRef<ScrollViewInstance>(null);
  const pageWidth = windowWidth + pageMargin;
  const lastPage = children.length - 1;
  const wantedPage = Math.max(0, Math.min(initialPage, lastPage));
  const [watch] = useState(() => createPageWatch(wantedPage));
  const [start] = useState({ x: wantedPage * pageWidth, y: 0 });

  const goToPage = () => scroller.current?.scrollTo({ x: watch.page() * pageWidth, animated: false });
  const rest = useScrollRest(scroller, {
    onHold: watch.hold,
    onRest({ x }) {
      const position = Math.round(x / pageWidth);
      // Between two pages it was only stopped short, and goes on.
      if (Math.abs(x - position * pageWidth) > 2 || position > lastPage) return;
      watch.settle(position, () => onPageSelected?.({ nativeEvent: { position } }));
    },
    onResized: goToPage,
  });
  useEffect(() => watch.stop, [watch]);

  // The browser's toolkit knows no first offset.
  useLayoutEffect(() => scroller.current?.scrollTo({ ...start, animated: false }), [start]);
  // Before the pages can move by themselves, as they do when there are fewer.
  useLayoutEffect(() => {
    if (wantedPage === watch.page()) return;
    watch.jump(wantedPage);
    scroller.current?.scrollTo({ x: wantedPage * pageWidth, animated: true });
  }, [wantedPage, pageWidth, watch]);
  useEffect(() => {
    // iOS holds an offset back that the narrower pages did not reach, and lays them out only then.
    const timer = setTimeout(() => {
      if (watch.isAtRest()) scroller.current?.scrollTo({ x: watch.page() * pageWidth, animated: false });
    }, 100);
    return () => clearTimeout(timer);
  }, [pageWidth, watch]);

  return (
    <ScrollView
      {...rest}
      ref={scroller}
      testID="pager"
      horizontal
      contentOffset={start}
      maintainVisibleContentPosition={stayOnPage}
      // Android scrolls before the pages that have just come are there, and so no further than to the last old one.
      onContentSizeChange={() => watch.isHeld() || goToPage()}
      keyboardShouldPersistTaps="handled"
      removeClippedSubviews={false}
      showsHorizontalScrollIndicator={false}
      style={[wholePages, { marginLeft: -pageMargin / 2, width: pageWidth }]}
    >
      {children}
    </ScrollView>
  );
}
