import type { ReactNode } from 'react';
import { useBackButton } from '@/kit/useBackButton';
import { useIsOpen } from '@/kit/useIsOpen';
import * as alerts from '@/platform/alerts';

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
  const isOpen = useIsOpen();
  // The answer may come after the screen has moved on by itself.
  const close = () => {
    if (isOpen.current) onCloseConfirmed();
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
