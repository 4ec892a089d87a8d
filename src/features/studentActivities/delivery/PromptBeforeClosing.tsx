import { type ReactNode, useEffect, useRef } from 'react';
import * as alerts from '@/platform/alerts';
import { useBackButton } from '@/ui/useBackButton';

interface PromptBeforeClosingProps {
  title: string;
  message: string;
  /** Else closing goes ahead at once. */
  shouldShowPrompt: boolean;
  onCloseConfirmed(): void;
  children(onCloseRequested: () => void): ReactNode;
}

/** Asks before a flow is left, also by Android's back button. */
export function PromptBeforeClosing({
  title,
  message,
  shouldShowPrompt,
  onCloseConfirmed,
  children,
}: PromptBeforeClosingProps) {
  const isGone = useRef(false);
  useEffect(() => {
    isGone.current = false;
    return () => {
      isGone.current = true;
    };
  }, []);
  // The answer may come after the screen has moved on by itself.
  const close = () => {
    if (!isGone.current) onCloseConfirmed();
  };
  const request = () => {
    if (!shouldShowPrompt) {
      setTimeout(close);
      return;
    }
    alerts.show(title, message, [
      { text: 'Cancelar', style: 'cancel' },
      { text: 'Sim', style: 'destructive', onPress: close },
    ]);
  };
  useBackButton(() => {
    request();
    return true;
  });
  return children(request);
}
