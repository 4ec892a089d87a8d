import { RequestError } from '@/common/RequestError';
import { send } from '@/platform/network/http';

/** A list of files may be long, and the line bad. In ms. */
const TIMEOUT = 30_000;

interface GoogleRequest {
  method?: 'GET' | 'POST';
  /** The person's own, for their Drive. The school's goes nowhere else. */
  accessToken?: string;
  contentType?: string;
  body?: string;
  signal?: AbortSignal;
}

/** The JSON of a reply of Google's. A refusal tells nothing about the session at the school. */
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
