import { captureException } from '@/common/reports/captureException';
import { freeBytes } from '@/platform/files/files';

/** Caches grow only above it, and shrink only below it. */
export const MIN_STORAGE_SPACE_MB = 100;

/** Infinity when the device cannot tell: that never keeps anybody from working. */
export async function getAvailableStorageSpaceMB(): Promise<number> {
  try {
    return (await freeBytes()) / 1024 / 1024;
  } catch (error) {
    captureException(error, { level: 'warning', tags: { location: 'services/storageQuota' } });
    return Number.POSITIVE_INFINITY;
  }
}
