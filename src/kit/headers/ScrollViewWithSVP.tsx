import { Animated, type ScrollViewProps, type StyleProp, type ViewStyle } from 'react-native';

/** What a collapsing header hands to the one scroll view or list of its body, which has to be an animated one. */
export type ScrollableViewProps = Pick<
  ScrollViewProps,
  'onScroll' | 'scrollEventThrottle' | 'scrollIndicatorInsets' | 'refreshControl'
> & {
  ref?: (list: unknown) => void;
  contentContainerStyle?: StyleProp<ViewStyle>;
  /** Where the sign of a refresh comes into view. */
  progressViewOffset?: number;
};

/** Lays them over a list's own properties. The styles of the content join. */
export const withScrollableViewProps = <Own extends { contentContainerStyle?: StyleProp<ViewStyle> }>(
  own: Own,
  handedDown: ScrollableViewProps = {},
) => ({
  ...own,
  ...handedDown,
  contentContainerStyle: [own.contentContainerStyle, handedDown.contentContainerStyle],
});

export type ScrollViewWithSVPProps = Omit<ScrollViewProps, 'ref'> & { scrollableViewProps?: ScrollableViewProps };

/** The scroll view of a body under a collapsing header. */
export const ScrollViewWithSVP = ({ scrollableViewProps, ...own }: ScrollViewWithSVPProps) => (
  <Animated.ScrollView {...withScrollableViewProps(own, scrollableViewProps)} />
);
