import { Component, type ErrorInfo, type ReactNode } from 'react';
import { MissingRecordError } from '@/common/invariant';
import { EscapablePermanentErrorComponent } from '@/ui/feedback/errorViews';

interface Props {
  onEscape(): void;
  /** Thrown again instead, the error would lose the component that it came from. */
  onCrash(error: unknown, info: ErrorInfo): void;
  children: ReactNode;
}

/** A class or an activity may be gone by the time that its screen is drawn. That is no crash. */
export class MissingRecordHandler extends Component<Props, { error: unknown }> {
  override state: { error: unknown } = { error: null };

  static getDerivedStateFromError = (error: unknown) => ({ error });

  override componentDidCatch(error: unknown, info: ErrorInfo) {
    if (!(error instanceof MissingRecordError)) this.props.onCrash(error, info);
  }

  override render() {
    const { error } = this.state;
    if (!error) return this.props.children;
    if (!(error instanceof MissingRecordError)) return null;
    return <EscapablePermanentErrorComponent buttonType="close" onEscape={this.props.onEscape} />;
  }
}
