import { RequestError } from '@/common/RequestError';

/** What is saved of an error, without its request and the reply. */
export interface StoredError {
  name: string;
  message: string;
  /** The HTTP status, where a service has refused the request. */
  status?: number;
}

export function toStoredError(error: unknown): StoredError {
  if (!(error instanceof Error)) return { name: 'Error', message: String(error) };
  const { name, message } = error;
  return error instanceof RequestError ? { name, message, status: error.status } : { name, message };
}
