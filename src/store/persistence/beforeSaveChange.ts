import { eventBus } from '@/common/eventBus';
import { getAvailableStorageSpaceMB, MIN_STORAGE_SPACE_MB } from '@/common/storageQuota';
import type { BeforeSaveChange } from './PathEntry';

/** Short of space, the cache grows no more: what is withheld can be fetched again. */
export const beforeSaveChange: BeforeSaveChange = async ({ storage, valueToWrite }) => {
  if (storage !== 'cache') return valueToWrite;
  const availableStorageSpace = await getAvailableStorageSpaceMB();
  if (availableStorageSpace >= MIN_STORAGE_SPACE_MB) return valueToWrite;
  eventBus.emit('storage.quota.depleted', { availableStorageSpace, context: 'Writing Redux State to Cache' });
  return undefined;
};
