import { getAvailableStorageSpaceMB, LISTS_SPACE_MB, warnWhenShort } from '@/common/storageQuota';
import type { BeforeSaveChange } from './PathEntry';

/** When the device is nearly full, data that can be fetched again are not saved. */
export const beforeSaveChange: BeforeSaveChange = async ({ storage, valueToWrite }) => {
  if (storage !== 'cache') return valueToWrite;
  const availableStorageSpace = await getAvailableStorageSpaceMB();
  warnWhenShort(availableStorageSpace, 'Writing Redux State to Cache');
  return availableStorageSpace < LISTS_SPACE_MB ? undefined : valueToWrite;
};
