import { useMemo, useState } from 'react';

/** The texts that open screens keep from being shown as notices. */
export function useNotificationVisibility() {
  const [hiddenNotificationsMessages, setHidden] = useState<ReadonlySet<string>>(new Set());
  return useMemo(
    () => ({
      hiddenNotificationsMessages,
      hideNotificationsWithMessages: (messages: string[]) => setHidden((hidden) => new Set([...hidden, ...messages])),
      resetHiddenNotificationsWithMessages: (messages: string[]) =>
        setHidden((hidden) => new Set([...hidden].filter((message) => !messages.includes(message)))),
      resetAllHiddenNotifications: () => setHidden(new Set()),
    }),
    [hiddenNotificationsMessages],
  );
}
