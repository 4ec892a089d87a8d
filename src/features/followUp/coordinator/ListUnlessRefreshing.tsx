import type { ReactElement } from 'react';
import { Spinner } from '@/kit/feedback/Spinner';
import { type ScrollableViewProps, ScrollViewWithSVP } from '@/kit/headers/ScrollViewWithSVP';
import { Platform } from '@/platform/Platform';

interface ListUnlessRefreshingProps {
  isRefreshing: boolean;
  scrollableViewProps: ScrollableViewProps;
  children: ReactElement;
}

/** iPhones show a spinner in place of a list that is being refreshed. */
export const ListUnlessRefreshing = ({ isRefreshing, scrollableViewProps, children }: ListUnlessRefreshingProps) =>
  isRefreshing && Platform.OS === 'ios' ? (
    <ScrollViewWithSVP scrollableViewProps={scrollableViewProps}>
      <Spinner />
    </ScrollViewWithSVP>
  ) : (
    children
  );
