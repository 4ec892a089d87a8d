import { useMemo, useState } from 'react';

/** The texts that open screens keep from being shown as notices. */
export function useNotificationVisibility() {
  const [hiddenNotificationsMessages, setHidden] = useState<ReadonlySet<string>>(new Set());
  // These functions stay the same: a screen's effect that hides texts would else run again for each text that it hid.
  const [changes] = useState(() => ({
    hideNotificationsWithMessages: (messages: string[]) => setHidden((hidden) => new Set([...hidden, ...messages])),
    resetHiddenNotificationsWithMessages: (messages: string[]) =>
      setHidden((hidden) => new Set([...hidden].filter((message) => !messages.includes(message)))),
  }));
  return useMemo(() => ({ hiddenNotificationsMessages, ...changes }), [hiddenNotificationsMessages, changes]);
}
