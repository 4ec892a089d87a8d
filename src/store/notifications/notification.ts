import type { AppAction } from '../actionTable';
import type { Nothing } from '../payloads';

/** A notice that the app shows for a moment, green, red or blue. */
export interface Notification {
  message: string;
  status: 'success' | 'error' | 'info';
  icon?: string;
  /** What the notice is about. While it still waits to be shown, a newer notice about the same replaces it. */
  about?: 'connection';
}

export interface NotificationActions {
  TRIGGER_NOTIFICATION: Notification;
  RESET_NOTIFICATION: Nothing;
}

export const triggerNotification = (message: string, status: Notification['status'], icon?: string) =>
  ({ type: 'TRIGGER_NOTIFICATION', message, status, icon }) as const;

export const resetNotification = () => ({ type: 'RESET_NOTIFICATION' }) as const;

/** A new object for each notice, also for the same text again: the queue of notices takes in only new objects. */
export function notification(state: Notification | null = null, action: AppAction): Notification | null {
  if (action.type === 'RESET_NOTIFICATION') return null;
  if (action.type !== 'TRIGGER_NOTIFICATION') return state;
  const { message, status, icon, about } = action;
  return { message, status, icon, about };
}
