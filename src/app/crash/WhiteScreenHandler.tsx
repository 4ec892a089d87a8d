import { Component, type ErrorInfo, type ReactNode } from 'react';
import { captureException } from '@/common/reports/captureException';
import { randomString } from '@/common/stringUtils';
import { CrashContext } from '@/kit/contexts/CrashContext';
import { openConversations } from '@/platform/services/customerMessaging';
import { OhNoesAppHasCrashedScreen } from './OhNoesAppHasCrashedScreen';

/** Without the characters that people mistake for others. */
const codeAlphabet = '23456789ABCDEFGHJKMNPQRSTUVWXYZ';

/** Gives the code by which the support finds the report of a user's crash. */
export function reportWhiteScreen(error: unknown, extra: Record<string, unknown> = {}): string {
  const whiteScreenCode = randomString(codeAlphabet, 6);
  const tags = { whiteScreenCode, isWhiteScreen: 'true', location: 'WhiteScreenHandler' };
  captureException(error, { level: 'fatal', extra, tags });
  return whiteScreenCode;
}

interface Props {
  /** Given for an error that came before anything could be drawn. */
  errorCode?: string;
  onAppCloseRequested(): void;
  children?: ReactNode;
}

/** Shows a code for the support where an error while drawing would leave a blank screen. */
export class WhiteScreenHandler extends Component<Props, { errorCode: string | null }> {
  override state = { errorCode: this.props.errorCode ?? null };

  override componentDidCatch = (error: unknown, { componentStack }: ErrorInfo) =>
    this.setState({ errorCode: reportWhiteScreen(error, { componentStack }) });

  override render() {
    const { errorCode } = this.state;
    if (!errorCode) return <CrashContext value={this.componentDidCatch}>{this.props.children}</CrashContext>;
    return (
      <OhNoesAppHasCrashedScreen
        errorCode={errorCode}
        onAppCloseRequested={this.props.onAppCloseRequested}
        onOpenSupportChatPress={openConversations}
      />
    );
  }
}
