import { Component, type ErrorInfo, type ReactNode } from 'react';
import { MissingRecordError } from '@/common/invariant';

interface Props {
  /** Stands in place of the children when their record is gone. */
  whenGone: ReactNode;
  /** Gets all other errors. If they were thrown again here, the report would no longer say which component failed. */
  onCrash(error: unknown, info: ErrorInfo): void;
  children: ReactNode;
}

/** A class or an activity may be gone by the time that it is drawn. That is no crash. */
export class MissingRecordHandler extends Component<Props, { error: unknown }> {
  override state: { error: unknown } = { error: null };

  static getDerivedStateFromError = (error: unknown) => ({ error });

  override componentDidCatch(error: unknown, info: ErrorInfo) {
    if (!(error instanceof MissingRecordError)) this.props.onCrash(error, info);
  }

  override render() {
    const { error } = this.state;
    if (!error) return this.props.children;
    return error instanceof MissingRecordError ? this.props.whenGone : null;
  }
}
