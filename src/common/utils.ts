import { Children, cloneElement, Fragment, isValidElement, type ReactNode } from 'react';
import { captureException } from '@/common/reports/captureException';
import { NetworkRequestTimeoutError } from './NetworkRequestTimeoutError';

/** The sizes of letters that readers can choose. */
export const fontScales = {
  NORMAL: { scale: 1, displayName: 'Normal' },
  MEDIUM: { scale: 1.5, displayName: 'Médio' },
  LARGE: { scale: 2, displayName: 'Grande' },
};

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

/** "a 1ª série", "o 9° ano". */
export const getStudentGroupNameArticle = (name: string) => (/^[123]/.test(name) ? 'a' : 'o');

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
/** Gives each row of a list its key. */
export const idExtractor = ({ id }: { id: string | number }) => String(id);

export const clamp = (value: number, lower: number, upper: number) => Math.min(Math.max(value, lower), upper);
/** An `x` outside of `x1` to `x2` gives a value on the same straight line. */
export const interpolate = ([x1, x2]: [number, number], [y1, y2]: [number, number], x: number) =>
  (y1 * (x2 - x) + y2 * (x - x1)) / (x2 - x1);

/** Puts the children of each fragment in the fragment's place. */
export const flattenChildren = (children: ReactNode, keyOfFragment = ''): ReactNode[] =>
  Children.toArray(children).flatMap((child) => {
    if (!isValidElement<{ children?: ReactNode }>(child)) return [child];
    const key = `${keyOfFragment}${child.key}`;
    return child.type === Fragment ? flattenChildren(child.props.children, key) : [cloneElement(child, { key })];
  });
