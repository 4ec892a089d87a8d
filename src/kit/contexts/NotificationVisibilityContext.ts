import { createContext } from 'react';

type NotificationVisibility = {
  /** Notices with these texts are not shown. */
  hiddenNotificationsMessages: ReadonlySet<string>;
  hideNotificationsWithMessages(messages: string[]): void;
  resetHiddenNotificationsWithMessages(messages: string[]): void;
};

export const NotificationVisibilityContext = createContext<NotificationVisibility>({
  hiddenNotificationsMessages: new Set(),
  hideNotificationsWithMessages() {},
  resetHiddenNotificationsWithMessages() {},
});
