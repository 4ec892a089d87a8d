import type { AppAction } from '../actionTable';
import type { Nothing } from '../payloads';

/** A notice that the shell shows for a moment, green, red or blue. */
export interface Notification {
  message: string;
  status: 'success' | 'error' | 'info';
  icon?: string;
  /** What it tells the state of: the next one about that makes it old news, unless it is on screen already. */
  about?: 'connection';
}

export interface NotificationActions {
  TRIGGER_NOTIFICATION: Notification;
  RESET_NOTIFICATION: Nothing;
}

export const triggerNotification = (message: string, status: Notification['status'], icon?: string) =>
  ({ type: 'TRIGGER_NOTIFICATION', message, status, icon }) as const;

export const resetNotification = () => ({ type: 'RESET_NOTIFICATION' }) as const;

/** A new object for each notice, also for the same text again: the queue of the shell waits for new ones. */
export function notification(state: Notification | null = null, action: AppAction): Notification | null {
  if (action.type === 'RESET_NOTIFICATION') return null;
  if (action.type !== 'TRIGGER_NOTIFICATION') return state;
  const { message, status, icon, about } = action;
  return { message, status, icon, about };
}
