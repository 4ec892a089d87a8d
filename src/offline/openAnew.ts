import { captureException } from '@/common/reports/captureException';
import { type Database, isRefused, open, remove, type Setup } from '@/platform/database/objectDatabase';

/**
 * Opens a database of things that can be fetched again: a file that is damaged, or was made by a newer version of the
 * app, gives way to a new one. Other failures are thrown, such as that of a full device.
 */
export function openAnew(name: string, setup: Setup): Database {
  try {
    return open(name, setup);
  } catch (error) {
    if (!isRefused(error)) throw error;
    captureException(error, { tags: { location: 'offline/openAnew' }, extra: { context: `Made ${name} anew` } });
    remove(name);
    return open(name, setup);
  }
}
