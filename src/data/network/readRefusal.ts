import { isOnlyDelayed, RequestError } from '@/common/RequestError';

/** The school's own no. Without a status it has said none, and the same may be taken later. */
export interface Refusal {
  /** From 400 to 499. */
  status?: number;
  /** The `error` text of the reply. */
  errorMessage?: string;
  /** Whatever else the reply says. */
  reply: Record<string, unknown>;
}

/** A proxy on the way answers with them too. Then the reply has no JSON. */
const statusesOfTheWay = [401, 403, 407];

/**
 * Tells the school's refusal from all else that can fail: the line, a gateway, a school that is busy or stumbles. A page
 * in place of a reply never gets here: for `xhr` it is a broken line.
 */
export function readRefusal(error: unknown): Refusal {
  if (!(error instanceof RequestError) || error.status >= 500 || isOnlyDelayed(error)) return { reply: {} };
  const { status, responseJson } = error;
  if (!responseJson && statusesOfTheWay.includes(status)) return { reply: {} };
  const reply = typeof responseJson === 'object' ? { ...responseJson } : {};
  const text: unknown = Reflect.get(reply, 'error');
  return { status, errorMessage: typeof text === 'string' && text ? text : undefined, reply };
}
