import { Component, type ReactNode } from 'react';
import { MissingRecordError } from '@/common/invariant';
import { EscapablePermanentErrorComponent } from '@/ui/feedback/errorViews';

interface Props {
  onEscape(): void;
  children: ReactNode;
}

/** A class or an activity may be gone by the time that its screen is drawn. That is no crash. */
export class MissingRecordHandler extends Component<Props, { error: unknown }> {
  override state = { error: null };

  static getDerivedStateFromError = (error: unknown) => ({ error });

  override render() {
    const { error } = this.state;
    if (!error) return this.props.children;
    if (!((error as unknown) instanceof MissingRecordError)) throw error;
    return <EscapablePermanentErrorComponent buttonType="close" onEscape={this.props.onEscape} />;
  }
}
