/*
 * Takes links from the pretended device and notes in `device.opened` what would be opened.
 */
import { webAddress } from '@/platform/network/webAddress';
import { device, moved } from '@/platform/pretend/pretend';
import type { Stop } from './listeners';

export const initial = async (): Promise<string | null> => device.initialLink;

export const onLink = (run: (url: string) => void): Stop => moved.link.add(run);

export async function openOutside(address: string): Promise<void> {
  // If `webAddress` throws, nothing is noted or opened.
  device.opened.push(webAddress(address));
  // Without a page, as in tests outside a browser, the note is all.
  if (typeof document !== 'undefined') window.open(address, '_blank', 'noopener');
}

export async function openSettings(): Promise<void> {
  device.opened.push('settings');
}
