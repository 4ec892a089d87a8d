import { credentialHeaders } from '@/common/RequestError';
import { services } from '@/common/settings';
import { version } from '@/platform/appInfo';
import { Platform } from '@/platform/Platform';
import { isUnder } from './address';

export type XhrOptions = Omit<RequestInit, 'headers' | 'body'> & {
  headers?: Record<string, string>;
  body?: string | FormData;
  /** Bound on the whole call in ms, retries and reading the reply included. */
  timeout?: number;
  /** In the browser, moves the headers into the address: so the request needs no pre-flight. */
  corsOptimizable?: boolean;
  /**
   * A web page with a status such as 404 counts as a refusal by the school, and not as a broken connection. It may come
   * from a proxy: set this only where that does no harm.
   */
  statusDecides?: boolean;
};

const headersOfTheQueryForm = [
  'Authorization',
  'Content-Type',
  'X-Orvana-Active-Role',
  'X-Orvana-Platform',
  'X-Orvana-Version',
];

export const isServiceOfSchool = (url: string) => Object.values(services).some((base) => isUnder(base, url));

/** The address and options as they are sent. Credentials go to the school's own services only. */
export function initializeXhrParams(url: string, { corsOptimizable = false, timeout: _, ...options }: XhrOptions) {
  const method = options.method ?? 'GET';
  const headers = new Headers(options.headers);
  const toPlatform = isUnder(services.platformUrl, url);

  if (!isServiceOfSchool(url)) for (const name of credentialHeaders) headers.delete(name);
  if (['POST', 'PUT', 'PATCH'].includes(method) && !headers.has('Content-Type'))
    headers.set('Content-Type', 'application/json');
  if (options.body instanceof FormData) headers.delete('Content-Type');
  if (toPlatform) {
    headers.set('X-Orvana-Platform', Platform.OS);
    headers.set('X-Orvana-Version', version);
  }

  const inQueryForm = Platform.OS === 'web' && (corsOptimizable || (method === 'GET' && toPlatform));
  return {
    url: inQueryForm ? moveHeadersIntoQuery(url, headers, toPlatform) : url,
    options: { ...options, method, headers },
  };
}

function moveHeadersIntoQuery(url: string, headers: Headers, toPlatform: boolean): string {
  const token = headers.get('Authorization');
  const parameters = [
    token && ['_token', token.replace('Bearer ', '')],
    toPlatform && ['_platform', headers.get('X-Orvana-Platform')],
    toPlatform && ['_app_ver', headers.get('X-Orvana-Version')],
    token && toPlatform && ['_active_role', headers.get('X-Orvana-Active-Role')],
  ].filter((entry) => !!entry);
  for (const name of headersOfTheQueryForm) headers.delete(name);

  return parameters.reduce(
    (address, [name, value]) =>
      `${address}${address.includes('?') ? '&' : '?'}${name}=${encodeURIComponent(String(value))}`,
    url,
  );
}
