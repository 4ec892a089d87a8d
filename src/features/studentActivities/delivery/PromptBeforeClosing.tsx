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

/** Asks before a page is left, also by Android's back button. */
export function PromptBeforeClosing({
  title,
  message,
  shouldShowPrompt,
  onCloseConfirmed,
  children,
}: PromptBeforeClosingProps) {
  const isOpen = useIsOpen();
  // The screen may have moved on by itself before the person answers the question.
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
