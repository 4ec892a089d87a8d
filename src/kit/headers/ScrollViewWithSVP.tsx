import { Animated, type ScrollViewProps, type StyleProp, type ViewStyle } from 'react-native';

/** What a collapsing header hands to the one scroll view or list of its body, which has to be an animated one. */
export type ScrollableViewProps = Pick<
  ScrollViewProps,
  'onScroll' | 'scrollEventThrottle' | 'scrollIndicatorInsets' | 'refreshControl'
> & {
  ref?: (list: unknown) => void;
  contentContainerStyle?: StyleProp<ViewStyle>;
  /** How far down the spinner of a refresh comes into view, in points. */
  progressViewOffset?: number;
};

/** The header's properties win over a list's own. Only the styles of the content are joined. */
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
