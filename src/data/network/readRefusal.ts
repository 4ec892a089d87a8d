import { isRefusedByService } from '@/common/RequestError';

/** The school's own refusal. Without a `status` the school has refused nothing, and may accept the request later. */
export interface Refusal {
  /** From 400 to 499. */
  status?: number;
  /** The `error` text of the reply. */
  errorMessage?: string;
  /** The JSON of the reply; empty if it has none. */
  reply: Record<string, unknown>;
}

/** A proxy on the way sends these statuses, too: they are the school's refusal only if the reply has JSON. */
const statusesOfTheWay = [401, 403, 407];

/**
 * Separates the school's refusal from all else that can fail: the connection, a gateway, a school that is busy or has a
 * fault. A web page in place of a reply can only be a refusal if `xhr` was called with the option `statusDecides`.
 */
export function readRefusal(error: unknown): Refusal {
  if (!isRefusedByService(error)) return { reply: {} };
  const { status, responseJson } = error;
  if (!responseJson && statusesOfTheWay.includes(status)) return { reply: {} };
  const reply = typeof responseJson === 'object' ? { ...responseJson } : {};
  const text: unknown = Reflect.get(reply, 'error');
  return { status, errorMessage: typeof text === 'string' && text ? text : undefined, reply };
}
