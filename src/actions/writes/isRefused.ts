import { MissingRecordError } from '@/common/invariant';
import { RequestError } from '@/common/RequestError';
import { BoxedResourceException } from '@/data/resources/state/BoxedResourceException';

/** Whether the school itself has refused, or no longer has the thing: the same again would be refused again. */
export function isRefused(error: unknown): boolean {
  if (error instanceof BoxedResourceException) return isRefused(error.error);
  if (error instanceof MissingRecordError) return true;
  if (!(error instanceof RequestError) || error.status >= 500 || [408, 429].includes(error.status)) return false;
  // A page comes from something on the way, such as the web filter of a school.
  return error.responseJson !== undefined || !error.responseText;
}
