import { type ReactNode, type Ref, useImperativeHandle, useLayoutEffect, useMemo, useState } from 'react';
import { Animated, type LayoutChangeEvent, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { getListRefreshProps } from '../lists/getListRefreshProps';
import { createHeaderScroll, FADE, type HeaderPlace } from './createHeaderScroll';
import type { ScrollableViewProps } from './ScrollViewWithSVP';

type CollapsingHeaderProps = {
  ref?: Ref<{ collapse(): void; expand(): void }>;
  /** Takes the place of `expandedHeader` when that has scrolled away. */
  collapsedHeader: ReactNode;
  expandedHeader: ReactNode;
  /** Stays under whichever header is in view. */
  stickySubheader?: ReactNode;
  /** How much the expanded header lags behind the body, from 0 to 1. */
  parallaxIntensity?: number;
  /** For a body without a pull to refresh of its own. */
  onRefresh?: () => void;
  refreshing?: boolean;
  /** Draws the body, whose scroll view takes the properties. A body that doesn't scroll stands below the header. */
  children: (scrollableViewProps: ScrollableViewProps) => ReactNode;
  testID?: string;
};

type Part = 'collapsed' | 'expanded' | 'subheader' | 'body';

/** A screen whose large header gives way to a small one as the body scrolls. */
export function CollapsingHeader({
  ref,
  collapsedHeader,
  expandedHeader,
  stickySubheader,
  parallaxIntensity = 0,
  onRefresh,
  refreshing,
  children,
  testID,
}: CollapsingHeaderProps) {
  const [{ isCollapsed, still }, setPlace] = useState<HeaderPlace>({ isCollapsed: false, still: 0 });
  const [scroll] = useState(() => createHeaderScroll(setPlace));
  const [heights, setHeights] = useState<Record<Part, number>>({ collapsed: 0, expanded: 0, subheader: 0, body: 0 });
  const measure =
    (part: Part) =>
    ({ nativeEvent }: LayoutChangeEvent) => {
      const { width, height } = nativeEvent.layout;
      // In a browser a covered screen has no size. If that counted, the body would lose its scroll position.
      if (width > 0) setHeights((known) => ({ ...known, [part]: height }));
    };

  const way = Math.max(0, heights.expanded - heights.collapsed);
  useLayoutEffect(() => scroll.measured(way), [scroll, way]);
  useImperativeHandle(ref, () => scroll, [scroll]);

  const scrollableViewProps = useMemo<ScrollableViewProps>(
    () => ({
      ref: scroll.attach,
      onScroll: scroll.onScroll,
      scrollEventThrottle: 16,
      scrollIndicatorInsets: { top: way },
      progressViewOffset: way,
      // The room for the header is a border: a padding would replace the one that the body itself may have.
      contentContainerStyle: {
        borderColor: colors.TRANSPARENT,
        borderTopWidth: way,
        minHeight: heights.body + way,
      },
      ...getListRefreshProps({ onRefresh, refreshing, progressViewOffset: way }),
    }),
    [scroll, way, heights.body, onRefresh, refreshing],
  );
  const body = useMemo(() => children(scrollableViewProps), [children, scrollableViewProps]);

  const upTo = (value: number) =>
    scroll.scrolled.interpolate({ inputRange: [0, way || 1], outputRange: [0, value], extrapolate: 'clamp' });
  const opacity = scroll.scrolled.interpolate({
    inputRange: [way - FADE, way],
    outputRange: [0, way && 1],
    extrapolate: 'clamp',
  });
  return (
    <View style={styles.screen} testID={testID}>
      <View
        onLayout={measure('body')}
        style={[
          styles.body,
          { top: heights.collapsed + heights.subheader, paddingTop: still === null ? 0 : way - still },
          !heights.expanded && styles.unmeasured,
        ]}
      >
        {body}
      </View>
      {/* Headers let touches through. Where the body isn't behind them, this view takes the touches and scrolls it. */}
      <View {...scroll.panHandlers} style={[styles.headers, { height: heights.collapsed + heights.subheader }]} />
      <View {...scroll.panHandlers} pointerEvents="box-none" style={styles.headers}>
        <Animated.View pointerEvents="box-none" style={{ transform: [{ translateY: upTo(-way) }] }}>
          <View
            aria-hidden={isCollapsed}
            onLayout={measure('expanded')}
            pointerEvents="box-none"
            style={styles.clipped}
          >
            <Animated.View
              pointerEvents="box-none"
              style={{ transform: [{ translateY: upTo(way * parallaxIntensity) }] }}
            >
              {expandedHeader}
            </Animated.View>
          </View>
          <View onLayout={measure('subheader')} pointerEvents="box-none">
            {stickySubheader}
          </View>
        </Animated.View>
        <Animated.View
          aria-hidden={!isCollapsed}
          onLayout={measure('collapsed')}
          pointerEvents={isCollapsed ? 'box-none' : 'none'}
          style={[styles.collapsed, { opacity }]}
        >
          {collapsedHeader}
        </Animated.View>
      </View>
    </View>
  );
}

const styles = styleSheet.create({
  screen: { flex: 1, overflow: 'hidden' },
  body: { bottom: 0, left: 0, position: 'absolute', right: 0 },
  unmeasured: { opacity: 0 },
  headers: { left: 0, position: 'absolute', right: 0, top: 0 },
  clipped: { overflow: 'hidden' },
  collapsed: { left: 0, position: 'absolute', right: 0, top: 0 },
});
