import { distance } from 'fastest-levenshtein';
import { Children, cloneElement, Fragment, isValidElement, type ReactNode } from 'react';
import { captureException } from '@/common/reports/captureException';
import { warn } from '@/common/reports/log';
import { dayjs } from './dayjs';
import { NetworkRequestTimeoutError } from './NetworkRequestTimeoutError';
import { padDigits } from './stringUtils';

/** Of the reader's texts. */
export const fontScales = {
  NORMAL: { scale: 1, displayName: 'Normal' },
  MEDIUM: { scale: 1.5, displayName: 'Médio' },
  LARGE: { scale: 2, displayName: 'Grande' },
};

export const loginErrorTypes = {
  /** The account has no access to this app. */
  noOrvanaAccess: 'noOrvanaAccess',
  wrongCredentials: 'wrongCredentials',
  userAccountNotFound: 'userAccountNotFound',
  networkFailed: 'networkFailed',
  generic: 'generic',
} as const;

/** For work, such as analytics, that must not break what the user does. A rejected promise is not caught. */
export function safelyCallFunction(run: () => unknown) {
  try {
    run();
  } catch (error) {
    captureException(error, { level: 'warning', tags: { location: 'safelyCallFunction' } });
  }
}

const transientMessages = [
  'The Internet connection appears to be offline.',
  'The request timed out.',
  'unexpected end of stream',
  'Could not connect to the server.',
  'The network connection was lost.',
];

/** What analytics may know of a passing connection problem; null for every other error. */
export function getTransientErrorInfo(error: unknown): { Endpoint?: string } | null {
  if (!(error instanceof Error) || !error.message) return null;
  if (error instanceof NetworkRequestTimeoutError) return { Endpoint: error.endpoint };
  const { name, message } = error;
  const isTransient =
    transientMessages.includes(message) ||
    /Unable to resolve host "[^"]+": No address associated with hostname|Failed to connect to /.test(message) ||
    (name === 'TypeError' && message === 'Network request failed');
  return isTransient ? {} : null;
}

/** Such errors are shown as connection problems and not reported. */
export const isTransientNetworkError = (error: unknown) => getTransientErrorInfo(error) !== null;

const email =
  /^(?:[^<>()[\].,;:@\\"\s]+(?:\.[^<>()[\].,;:@\\"\s]+)*|".+")@(?:\[\d{1,3}(?:\.\d{1,3}){3}\]|(?:[a-z\d-]+\.)+[a-z]{2,})$/;
export const isEmailValid = (text: string) => email.test(text.toLowerCase());

const webmailDomains = ['gmail.com', 'hotmail.com', 'uol.com.br'];
const domainCorrections: Record<string, string> = { 'hotmail.com.br': 'hotmail.com' };

export function getEmailTypoSuggestion(text: string): string | null {
  const [name, domain] = text.split('@');
  if (domain === undefined) return null;
  for (const candidate of webmailDomains) {
    const typos = distance(domain, candidate);
    if (typos === 1 || typos === 2) return `${name}@${candidate}`;
    if (domainCorrections[domain]) return `${name}@${domainCorrections[domain]}`;
  }
  return null;
}

export function getPasswordValidity(text?: string | null): { isValid: boolean; errorMessage: string | null } {
  if (!text) return { isValid: false, errorMessage: 'Sua senha não pode ser vazia' };
  if (text.length < 8) return { isValid: false, errorMessage: 'Sua senha deve ter pelo menos 8 caracteres' };
  return { isValid: true, errorMessage: null };
}

/** "a 1ª série", "o 9° ano". */
export const getStudentGroupNameArticle = (name: string) => (/^[123]/.test(name) ? 'a' : 'o');

const vimeoHosts = ['vimeo.com', 'www.vimeo.com', 'player.vimeo.com'];
const youtubeHosts = ['youtube.com', 'www.youtube.com', 'm.youtube.com'];

/** What the web view loads for a video, or null for an address that it must not load. Start and end in seconds. */
export function getEmbeddableVideoUri(address: string, start?: number, end?: number, autoplay = true): string | null {
  const given = address.trim();
  const hasScheme = /^[a-z][a-z\d+.-]*:(?!\d)/i.test(given);
  const full = hasScheme ? given : `https://${given.replace(/^\/\//, '')}`;
  // A single slash begins a path of the device.
  const url = /^\/(?!\/)/.test(given) ? null : parseWebAddress(full);
  if (!url) return null;
  if (vimeoHosts.includes(url.hostname) && url.pathname.length > 1) return full;

  const id = getYoutubeId(url);
  if (!id) {
    warn('Unexpected video url found: ', address);
    return full;
  }
  const options = [autoplay && 'autoplay=1', start && `start=${start}`, end && `end=${end}`].filter(Boolean);
  return `https://www.youtube-nocookie.com/embed/${[`${id}?rel=0`, ...options].join('&')}`;
}

function parseWebAddress(address: string): URL | null {
  try {
    const url = new URL(address);
    return ['http:', 'https:'].includes(url.protocol) ? url : null;
  } catch {
    return null;
  }
}

function getYoutubeId({ hostname, pathname, searchParams }: URL): string | undefined {
  const isWatched = youtubeHosts.includes(hostname) && pathname === '/watch';
  const path =
    hostname === 'youtu.be' ? /^\/([^/]+)/ : youtubeHosts.includes(hostname) ? /^\/(?:embed|v)\/([^/]+)/ : null;
  const id = isWatched ? searchParams.get('v') : path?.exec(pathname)?.[1];
  return id && /^[\w-]{11}$/.test(id) ? id : undefined;
}

export const isVideoUri = (address: string) =>
  /\.(3g[2p]p?|asf|avi|f4v|flv|m4v|mkv|mov|mp4|mpe?g|mts|ogv|qt|ts|vob|webm|wmv)$/i.test(
    address.replace(/[?#].*/s, ''),
  );
export const isGifUri = (address: string) => /.gif$/.test(address);

export const areListsShallowEqual = (a?: readonly unknown[] | null, b?: readonly unknown[] | null) =>
  !!a && !!b && a.length === b.length && a.every((item, at) => item === b[at]);

export function areObjectsShallowEqual(a: unknown, b: unknown): boolean {
  if (typeof a !== 'object' || typeof b !== 'object' || !a || !b) return a === b;
  const others = new Map<string, unknown>(Object.entries(b));
  const own = Object.entries(a);
  return own.length === others.size && own.every(([key, value]) => others.has(key) && others.get(key) === value);
}

export const notEmpty = <Value>(value: Value): value is NonNullable<Value> => value !== null && value !== undefined;
export const isNumber = (value: unknown): value is number => Number.isFinite(value);
export const zeroIfNaN = (value?: number | null) => value || 0;
/** Keys the rows of a list. */
export const idExtractor = ({ id }: { id: string | number }) => String(id);

export const clamp = (value: number, lower: number, upper: number) => Math.min(Math.max(value, lower), upper);
/** Goes on beyond both ends. */
export const interpolate = ([x1, x2]: [number, number], [y1, y2]: [number, number], x: number) =>
  (y1 * (x2 - x) + y2 * (x - x1)) / (x2 - x1);

export const isDateWithinInterval = (date: Date, start: Date, end: Date) => start <= date && date <= end;
export const dateAsString = (date: Date) => dayjs(date).format('YYYY-MM-DD');

/** "59:59", "01:00:00". */
export function secondsToHumanFormat(seconds: number): string {
  const parts = [Math.floor(seconds / 60) % 60, seconds % 60];
  const hours = Math.floor(seconds / 3600);
  return (hours ? [hours, ...parts] : parts).map((part) => padDigits(part, 2)).join(':');
}

/** Fragments give way to their own children. */
export const flattenChildren = (children: ReactNode, keyOfFragment = ''): ReactNode[] =>
  Children.toArray(children).flatMap((child) => {
    if (!isValidElement<{ children?: ReactNode }>(child)) return [child];
    const key = `${keyOfFragment}${child.key}`;
    return child.type === Fragment ? flattenChildren(child.props.children, key) : [cloneElement(child, { key })];
  });
