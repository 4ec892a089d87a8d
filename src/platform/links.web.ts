import type { Stop } from './listeners';
import { device, moved } from './pretend';
import { webAddress } from './webAddress';

export const initial = async (): Promise<string | null> => device.initialLink;

export const onLink = (run: (url: string) => void): Stop => moved.link.add(run);

export async function openOutside(address: string): Promise<void> {
  device.opened.push(webAddress(address));
  if (typeof document !== 'undefined') window.open(address, '_blank', 'noopener');
}

export async function openSettings(): Promise<void> {
  device.opened.push('settings');
}
