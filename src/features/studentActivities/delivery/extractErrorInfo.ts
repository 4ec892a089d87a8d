import { credentialHeaders, RequestError } from '@/common/RequestError';

const secrets = new Set([...credentialHeaders, 'responseText', 'responseJson']);

/** Writes out errors, also those within others, with all their fields but credentials and replies. */
function describe(key: string, value: unknown): unknown {
  if (secrets.has(key.toLowerCase()) || secrets.has(key)) return undefined;
  if (!(value instanceof Error)) return value;
  return Object.fromEntries(Object.getOwnPropertyNames(value).map((name) => [name, Reflect.get(value, name)]));
}

/** Describes the error of a failed hand-in for its analytics event. */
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
