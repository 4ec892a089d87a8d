/*
 * Joins an animated flat list to the header above it: the caller's props and those in
 * `scrollableViewProps` are merged into one set. The refresh props are spread first, so whatever
 * `withScrollableViewProps` returns wins over them.
 */
import type { ComponentProps } from 'react';
import { Animated, type StyleProp, type ViewStyle } from 'react-native';
import { type ScrollableViewProps, withScrollableViewProps } from '../headers/ScrollViewWithSVP';
import { getListRefreshProps } from './getListRefreshProps';

/**
 * The omitted props are declared again below with other types, except `ref`, which this list does
 * not offer.
 */
type OwnProps<Item> = Omit<
  ComponentProps<typeof Animated.FlatList<Item>>,
  'contentContainerStyle' | 'onRefresh' | 'ref' | 'refreshing'
>;

type FlatListWithSVPProps<Item> = OwnProps<Item> & {
  contentContainerStyle?: StyleProp<ViewStyle>;
  refreshing: boolean;
  scrollableViewProps?: ScrollableViewProps;
  onRefresh(): void;
};

/** A list for use under a collapsing header. */
export const FlatListWithSVP = <Item,>({
  refreshing,
  scrollableViewProps,
  onRefresh,
  ...own
}: FlatListWithSVPProps<Item>) => (
  <Animated.FlatList<Item>
    {...getListRefreshProps({ onRefresh, refreshing, progressViewOffset: scrollableViewProps?.progressViewOffset })}
    {...withScrollableViewProps(own, scrollableViewProps)}
  />
);
