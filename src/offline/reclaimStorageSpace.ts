import { log } from '@/common/reports/log';
import { getAvailableStorageSpaceMB } from '@/common/storageQuota';
import type { Dispatch } from '@/store/deferredActions';
import { purgeCachedState } from '@/store/persistence/storages';
import { shrinkCache } from './chapterCache';
import { purgeCache } from './collectionReplies';

/**
 * Deletes what can be fetched again, the cheapest loss first, until `targetMB` are free, and says whether they are.
 * With a dispatcher, the store hears which chapters had to go.
 */
export async function reclaimStorageSpace(targetMB: number, dispatch?: Dispatch): Promise<boolean> {
  const stages = [
    { name: 'individual chapters', run: () => shrinkCache(targetMB, dispatch) },
    { name: 'collections', run: purgeCache },
    { name: 'cached redux states', run: purgeCachedState },
  ];
  let free = await getAvailableStorageSpaceMB();
  if (free >= targetMB) return true;
  log(`reclaimStorageSpace starting. target=${targetMB}MB, current=${free}MB`);
  for (const { name, run } of stages) {
    if (free >= targetMB) break;
    await run();
    free = await getAvailableStorageSpaceMB();
    log(`finished dropping ${name}. target=${targetMB}MB, current=${free}MB`);
  }
  return free >= targetMB;
}
