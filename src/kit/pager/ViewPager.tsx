import { type ReactElement, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { ScrollView, type ScrollViewInstance } from 'react-native';
import { useScrollRest } from '@/platform/scrollRest';
import { createPageWatch } from './createPageWatch';

type ViewPagerProps = {
  /** Where the pager begins. A later change scrolls to the new page. */
  initialPage?: number;
  /** Zero or negative: how much narrower than the window the pager is. */
  pageMargin?: number;
  /** The page on which the reader came to rest, also when it is the same as before. */
  onPageSelected?: (event: { nativeEvent: { position: number } }) => void;
  windowWidth: number;
  /** The pages, each with a key and the style `wholePage`. */
  children: ReactElement[];
};

// Only browsers know this style and the next.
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
      // A pager that stands between two pages has only been stopped for a moment: it will go on to one of them.
      if (Math.abs(x - position * pageWidth) > 2 || position > lastPage) return;
      watch.settle(position, () => onPageSelected?.({ nativeEvent: { position } }));
    },
    onResized: goToPage,
  });
  useEffect(() => watch.stop, [watch]);

  // In browsers `contentOffset` has no effect.
  useLayoutEffect(() => scroller.current?.scrollTo({ ...start, animated: false }), [start]);
  // A layout effect: when pages are removed, the pager moves by itself. If `watch` learned of the new page only later,
  // it would take that move for a swipe.
  useLayoutEffect(() => {
    if (wantedPage === watch.page()) return;
    watch.jump(wantedPage);
    scroller.current?.scrollTo({ x: wantedPage * pageWidth, animated: true });
  }, [wantedPage, pageWidth, watch]);
  useEffect(() => {
    // When pages become wider, iOS first scrolls only as far as the old width allows. So the pager scrolls once more.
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
      // Android may scroll before new pages are laid out, and stop at the last old one. Here the pager goes on.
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
