import { RequestError } from '@/common/RequestError';

interface Refusal {
  status?: number;
  /** The `error` text of the reply. */
  errorMessage?: string;
  /** Whatever else the reply says. */
  reply: Record<string, unknown>;
}

/** What a service said when it refused; nothing for errors of another kind. */
export function readRefusal(error: unknown): Refusal {
  if (!(error instanceof RequestError)) return { reply: {} };
  const { status, responseJson } = error;
  const reply = typeof responseJson === 'object' ? { ...responseJson } : {};
  const text: unknown = Reflect.get(reply, 'error');
  return { status, errorMessage: typeof text === 'string' && text ? text : undefined, reply };
}
