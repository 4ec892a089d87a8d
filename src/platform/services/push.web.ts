import type { Stop } from '@/platform/listeners';
import { device, moved, tell } from '@/platform/pretend/pretend';
import { createOpenedNotices } from './openedNotices';
import type { Notice } from './push';

const opened = createOpenedNotices();
moved.openPush.add(opened.tell);

export const start = (appId: string): void => tell('push', 'start', appId);
export const enable = (on: boolean): void => tell('push', 'enable', on);

export const onArrived = (run: (notice: Notice) => void): Stop => moved.push.add(run);
export const onOpened = (run: (notice: Notice) => void): Stop => opened.add(run);

/** A browser has no token. */
export const watchToken =
  (_: (token: string) => void): Stop =>
  () =>
    undefined;

export async function addTags(tags: Record<string, string>): Promise<void> {
  tell('push', 'addTags', tags);
  Object.assign(device.tags, tags);
}

export async function removeTags(which: (key: string) => boolean): Promise<void> {
  const keys = Object.keys(device.tags).filter(which);
  tell('push', 'removeTags', keys);
  for (const key of keys) delete device.tags[key];
}
