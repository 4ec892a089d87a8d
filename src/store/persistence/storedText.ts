import { isPlainObject, mapValues } from 'es-toolkit';
import { toStoredError } from '@/common/reports/toStoredError';
import { maskAddresses } from '@/platform/services/maskAddresses';

type Fields = Record<string, unknown>;

const { isArray } = Array;
const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;

/** Whether a value is saved part by part. Others, such as an `ActivityAnswer`, stay whole at any depth. */
export const hasParts = (value: unknown): value is Fields | unknown[] => isArray(value) || isPlainObject(value);

/**
 * The state never changes in place, so a part that is the same object has the same text. After a keystroke, only the
 * text of one activity is made anew, and not that of a year's answers.
 */
const texts = new WeakMap<object, string>();

function textOf(part: unknown): string {
  if (!isObject(part)) return JSON.stringify(part ?? null);
  const known = texts.get(part);
  if (known !== undefined) return known;
  const text = JSON.stringify(mark(part));
  texts.set(part, text);
  return text;
}

/**
 * The text that is saved of a value. It is wrapped, so that a text cut short is found out: half a number would still be
 * a number. Each part `depth` levels down has its text in `texts`. Later changes lie in another file with this `id`.
 */
export const toText = (value: unknown, depth = 1, id?: string): string =>
  `{${id ? `"@id":"${id}",` : ''}"@saved":${inParts(value, depth)}}`;

function inParts(value: unknown, depth: number): string {
  if (depth === 0 || !hasParts(value)) return textOf(value);
  if (isArray(value)) return `[${value.map((part) => inParts(part, depth - 1)).join()}]`;
  const fields = Object.entries(value).filter(([, part]) => part !== undefined);
  return `{${fields.map(([key, part]) => `${JSON.stringify(key)}:${inParts(part, depth - 1)}`).join()}}`;
}

/** JSON has neither dates nor sets: marks stand for them. */
function mark(value: unknown): unknown {
  if (!isObject(value)) return value;
  if (isArray(value)) return value.map(mark);
  if (value instanceof Date) return { '@date': value.getTime() };
  if (value instanceof Set) return { '@set': [...value].map(mark) };
  if (value instanceof Error) {
    const { message, ...error } = toStoredError(value);
    return { ...error, message: maskAddresses(message) };
  }
  const marked: Fields = {};
  for (const [key, part] of Object.entries(value)) {
    // A member's token opens their account, so it is not saved here.
    if (key !== 'token' || !('membershipId' in value)) marked[key] = mark(part);
  }
  return marked;
}

/** In place: the value is fresh from the parser, and may hold thousands of answers. */
function unmark(value: object): unknown {
  if (isArray(value)) {
    for (let index = 0; index < value.length; index += 1) {
      if (isObject(value[index])) value[index] = unmark(value[index]);
    }
    return value;
  }
  const fields = value as Fields;
  for (const key in fields) {
    const part = fields[key];
    if (isObject(part)) {
      const whole = unmark(part);
      if (key === '@set') return new Set(whole as unknown[]);
      if (whole !== part) fields[key] = whole;
    } else if (key === '@date') return new Date(typeof part === 'number' ? part : Number.NaN);
  }
  return value;
}

/** What earlier versions saved has no marks: there the names of fields tell what is a date. */
const dateFields = new Set([
  ...['startDate', 'endDate', 'prematurelyEndedAt', 'createdAt', 'updatedAt', 'startedAt', 'finishedAt', 'closedAt'],
  ...['requestTime', 'recordedAt', 'checkInDate', 'checkOutDate', 'expectedCheckOutDate'],
]);

const toDate = (value: unknown) =>
  typeof value === 'string' && !Number.isNaN(Date.parse(value)) ? new Date(value) : value;

function readDate(key: string, value: unknown) {
  // A record with a date for each class.
  if (key === 'expectedCheckOutDateByStudentGroupId' && isObject(value)) return mapValues(value, toDate);
  return dateFields.has(key) ? toDate(value) : value;
}

/** The parser's own error quotes the text: crash reports would show what a person wrote. */
function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    throw new SyntaxError('The stored text is damaged');
  }
}

/** `hasTextDates` says that this value keeps its dates as texts. Throws for a damaged text. */
export function fromText(text: string, hasTextDates = false): { value: unknown; isOlder: boolean; id?: string } {
  const saved = parse(text);
  if (isObject(saved) && '@saved' in saved) {
    unmark(saved);
    const { '@id': id } = saved as { '@id'?: string };
    return { value: saved['@saved'], isOlder: false, id };
  }
  return { value: hasTextDates ? saved : JSON.parse(text, readDate), isOlder: true };
}
