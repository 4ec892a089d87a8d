import { credentialHeaders, RequestError } from '@/common/RequestError';

const secrets = new Set([...credentialHeaders, 'responseText', 'responseJson']);

/** Errors within others too, with all that they know but what opens doors. */
function describe(key: string, value: unknown): unknown {
  if (secrets.has(key.toLowerCase()) || secrets.has(key)) return undefined;
  if (!(value instanceof Error)) return value;
  return Object.fromEntries(Object.getOwnPropertyNames(value).map((name) => [name, Reflect.get(value, name)]));
}

/** For the events of a hand-in that failed. */
export function extractErrorInfo(error: unknown): string {
  if (!error) return 'Erro não disponível';
  try {
    return JSON.stringify(error, describe);
  } catch {
    return 'Não foi possível serializar as informações do erro';
  }
}

export function getExtraInfo(error: unknown): string {
  if (!(error instanceof Error)) return '';
  if (!(error instanceof RequestError)) return error.message;
  return error.status >= 500 && error.status <= 599 ? error.message || 'Unexpected server error.' : '';
}
