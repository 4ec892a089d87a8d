import { follow } from '@/platform/follow';
import type { Stop } from '@/platform/listeners';
import { device, moved, tell } from '@/platform/pretend/pretend';
import { drawNote } from '@/platform/pretend/pretendPage';
import type { MessagingKeys, MessagingUser } from './customerMessaging';
import type { Data } from './productAnalytics';

const service = 'customerMessaging';

export const start = (keys: MessagingKeys): void => tell(service, 'start', keys);
export const register = (userId: string): void => tell(service, 'register', userId);
export const signOut = (): void => tell(service, 'signOut');
export const update = (user: MessagingUser): void => tell(service, 'update', user);
export const log = (event: string, data: Data): void => tell(service, 'log', event, data);

export function openConversations(): void {
  tell(service, 'openConversations');
  drawNote('Conversas com o atendimento');
}

export function openHelpCentre(): void {
  tell(service, 'openHelpCentre');
  drawNote('Central de ajuda');
}

export function openComposer(text: string): void {
  tell(service, 'openComposer', text);
  drawNote(`Nova mensagem ao atendimento: ${text}`);
}

export const watchUnread = (run: (count: number) => void): Stop =>
  follow(async () => device.unreadCount, moved.unread.add, run);
