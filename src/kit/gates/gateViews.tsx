import type { ReactNode } from 'react';
import {
  BasicPermanentErrorComponent,
  BasicRetryComponent,
  EscapablePermanentErrorComponent,
  EscapableRetryComponent,
} from '../feedback/errorViews';
import { Spinner } from '../feedback/Spinner';
import { EscapableSpinner } from './EscapableSpinner';

export interface PassingFailure {
  isNetworkError: boolean;
  requestRetry(): void;
}

type AnyFailure = { canRetry: boolean } & Pick<PassingFailure, 'isNetworkError'> & Partial<PassingFailure>;

/** A gate draws what is inside it only if the data for that are there. Otherwise it shows one of these views. */
export interface GateViews {
  /** For a gate around a whole screen: its views have this button, which closes the screen. */
  leave?: 'back' | 'close';
  /** What that button does instead of closing the screen. */
  onLeave?(): void;

  renderLoading?(): ReactNode;
  renderPermanentError?(): ReactNode;
  renderTransientError?(failure: PassingFailure): ReactNode;
  /** All data have come, but what the screen is about is not there: somebody has deleted it. */
  renderMissing?(): ReactNode;
  /** For each failure that none of the functions above draws. */
  renderError?(failure: AnyFailure): ReactNode;
}

const getWayOut = ({ leave, onLeave }: GateViews) => leave && { buttonType: leave, onEscape: onLeave };

export function getLoadingComponent(views: GateViews): ReactNode {
  if (views.renderLoading) return views.renderLoading();
  const wayOut = getWayOut(views);
  return wayOut ? <EscapableSpinner {...wayOut} /> : <Spinner />;
}

export function getPermanentErrorComponent(views: GateViews, isMissing = false): ReactNode {
  if (isMissing && views.renderMissing) return views.renderMissing();
  if (views.renderPermanentError) return views.renderPermanentError();
  if (views.renderError) return views.renderError({ canRetry: false, isNetworkError: false });
  const wayOut = getWayOut(views);
  return wayOut ? <EscapablePermanentErrorComponent {...wayOut} /> : <BasicPermanentErrorComponent />;
}

export function getTransientErrorComponent(views: GateViews, failure: PassingFailure): ReactNode {
  if (views.renderTransientError) return views.renderTransientError(failure);
  if (views.renderPermanentError) return views.renderPermanentError();
  if (views.renderError) return views.renderError({ ...failure, canRetry: true });
  const wayOut = getWayOut(views);
  return wayOut ? (
    <EscapableRetryComponent {...wayOut} performRetry={failure.requestRetry} />
  ) : (
    <BasicRetryComponent performRetry={failure.requestRetry} />
  );
}
