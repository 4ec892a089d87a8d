import { type Events, eventBus } from '@/common/eventBus';
import { captureException } from '@/common/reports/captureException';
import { freeBytes } from '@/platform/files/files';

/** With less free space nothing comes to the device unasked, and people are warned. */
export const MIN_STORAGE_SPACE_MB = 100;

/** Room for one more chapter: with less, others make it. */
export const CHAPTER_SPACE_MB = 30;

/** With less, the saved lists and the indexes of the books leave their room to what people write. */
export const LISTS_SPACE_MB = 1;

/** Infinity when the device cannot tell: that never keeps anybody from working. */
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
