import { RequestError } from '@/common/RequestError';
import { send } from '@/platform/network/http';

/** In ms. A list of files may be long, and the connection slow. */
const TIMEOUT = 30_000;

interface GoogleRequest {
  method?: 'GET' | 'POST';
  /** Google's token for the Drive of the person. The school's token must never come here. */
  accessToken?: string;
  contentType?: string;
  body?: string;
  signal?: AbortSignal;
}

/** Gives the JSON of Google's reply. If Google refuses the request, the person stays signed in at the school. */
export async function googleRequest(url: string, request: GoogleRequest = {}): Promise<unknown> {
  const { method = 'GET', accessToken, contentType, body, signal } = request;
  const headers = new Headers();
  if (accessToken) headers.set('Authorization', `Bearer ${accessToken}`);
  if (contentType) headers.set('Content-Type', contentType);

  const stop = new AbortController();
  const giveUp = () => stop.abort();
  const timer = setTimeout(giveUp, TIMEOUT);
  signal?.addEventListener('abort', giveUp);
  try {
    const response = await send(url, { method, headers, body, signal: stop.signal });
    const text = await response.text();
    if (response.ok) return text ? JSON.parse(text) : undefined;
    const [place = url] = url.split('?');
    const error = new RequestError(`${place} returned HTTP ${response.status}`, response.status, {
      url: place,
      method,
    });
    error.addResponseText(text);
    error.addResponseJson(readJson(text));
    throw error;
  } finally {
    clearTimeout(timer);
    signal?.removeEventListener('abort', giveUp);
  }
}

function readJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
