import { RequestError } from '@/common/RequestError';

/** What is saved of an error: requests and replies stay out of files. */
export interface StoredError {
  name: string;
  message: string;
  /** Of a refusal by a service. */
  status?: number;
}

export function toStoredError(error: unknown): StoredError {
  if (!(error instanceof Error)) return { name: 'Error', message: String(error) };
  const { name, message } = error;
  return error instanceof RequestError ? { name, message, status: error.status } : { name, message };
}
