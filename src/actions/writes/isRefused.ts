import { MissingRecordError } from '@/common/invariant';
import { readRefusal } from '@/data/network/readRefusal';
import { BoxedResourceException } from '@/data/resources/state/BoxedResourceException';

/** Whether the school itself has refused, or no longer has the thing: the same again would be refused again. */
export function isRefused(error: unknown): boolean {
  if (error instanceof BoxedResourceException) return isRefused(error.error);
  return error instanceof MissingRecordError || readRefusal(error).status !== undefined;
}
