import { PickError } from '@/platform/media/PickError';
import type { Access, Source } from '@/platform/media/photos';
import { storage } from './pretendStorage';

export const access = async (to: Source): Promise<Access> => storage.access[to];

/** The pretend user gives the answer that `device.access` has set. Without one, the access stays as it is. */
export async function ask(to: Source): Promise<Access> {
  storage.access[to] = storage.answers[to] ?? storage.access[to];
  return storage.access[to];
}

export function checkAccess(to: Source): void {
  if (['denied', 'blocked'].includes(storage.access[to])) throw new PickError('permission');
}
