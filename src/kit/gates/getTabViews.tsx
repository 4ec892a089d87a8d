import type { ReactNode } from 'react';
import { BasicPermanentErrorComponent, BasicRetryComponent } from '../feedback/errorViews';
import { Spinner } from '../feedback/Spinner';
import { type ScrollableViewProps, ScrollViewWithSVP } from '../headers/ScrollViewWithSVP';
import type { GateViews, PassingFailure } from './gateViews';

/** The spinner or error in place of a list under a collapsing header. Like the list, it scrolls the header away. */
export function getTabViews(scrollableViewProps?: ScrollableViewProps) {
  const scroll = (view: ReactNode, testID?: string) => (
    <ScrollViewWithSVP scrollableViewProps={scrollableViewProps} testID={testID}>
      {view}
    </ScrollViewWithSVP>
  );
  return {
    renderLoading: () => scroll(<Spinner />, 'spinner-scrollview'),
    renderTransientError: ({ requestRetry }: Pick<PassingFailure, 'requestRetry'>) =>
      scroll(<BasicRetryComponent performRetry={requestRetry} />),
    renderPermanentError: () => scroll(<BasicPermanentErrorComponent />),
  } satisfies GateViews;
}
