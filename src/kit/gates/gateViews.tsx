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

/** What a gate shows in place of its screen. */
export interface GateViews {
  /** For a gate around a whole screen: its views have this button, which closes the screen. */
  leave?: 'back' | 'close';
  /** What the button does instead. */
  onLeave?(): void;

  renderLoading?(): ReactNode;
  renderPermanentError?(): ReactNode;
  renderTransientError?(failure: PassingFailure): ReactNode;
  /** All has come, and what the screen is about is not there: somebody has deleted it. */
  renderMissing?(): ReactNode;
  /** For both kinds of failure, unless one of the two above is given. */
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
