import { type Events, eventBus } from '@/common/eventBus';
import { captureException } from '@/common/reports/captureException';
import { freeBytes } from '@/platform/files/files';

/** With less free space nothing comes to the device unasked, and people are warned. */
export const MIN_STORAGE_SPACE_MB = 100;

/** Room for one more chapter. With less free space, stored chapters are deleted until there is enough. */
export const CHAPTER_SPACE_MB = 30;

/** With less free space, fetched lists and collections are no longer saved: what people write needs the room. */
export const LISTS_SPACE_MB = 1;

/** Infinity when the device cannot tell: then the app works as if there were enough space. */
export async function getAvailableStorageSpaceMB(): Promise<number> {
  try {
    return (await freeBytes()) / 1024 / 1024;
  } catch (error) {
    captureException(error, { level: 'warning', tags: { location: 'services/storageQuota' } });
    return Number.POSITIVE_INFINITY;
  }
}

export function warnWhenShort(
  availableStorageSpace: number,
  context: Events['storage.quota.depleted']['context'],
): void {
  if (availableStorageSpace >= MIN_STORAGE_SPACE_MB) return;
  eventBus.emit('storage.quota.depleted', { availableStorageSpace, context });
}
