import { countBy } from 'es-toolkit';
import { parseDateIgnoringTimezone } from '@/common/dateUtils';
import { captureException } from '@/common/reports/captureException';

/** The keys that lead to the value being read. */
const place: string[] = [];

/** A record that cannot be read. It names the keys and never the value, which may be a person's. */
export class UnreadableRecordError extends Error {
  override name = 'UnreadableRecordError';

  constructor(problem: string) {
    super(place.length > 0 ? `${place.join('.')}: ${problem}` : problem);
  }
}

/**
 * A date that can't be read. The whole record is then left out, even if the date is `optional`: without its deadline,
 * homework would seem to have no end. If `stamp` reads the date, only the date is left out.
 */
class UnreadableDateError extends UnreadableRecordError {}

/** Gives a value of a service's reply back as what it should be, or throws `UnreadableRecordError`. */
export type Reader<T> = (value: unknown) => T;

function readAt<T>(key: string, read: Reader<T>, value: unknown): T {
  place.push(key);
  try {
    return read(value);
  } finally {
    place.pop();
  }
}

let leftOut: UnreadableRecordError[] = [];

/** Reports what could not be read. A reply is read in one go, so all its problems go into one report. */
function tellLeftOut(error: unknown) {
  if (!(error instanceof UnreadableRecordError)) throw error;
  leftOut.push(error);
  if (leftOut.length > 1) return;
  void Promise.resolve().then(() => {
    const problems = countBy(leftOut, ({ message }) => message);
    leftOut = [];
    captureException(error, { level: 'warning', tags: { location: 'adapters/leftOut' }, extra: { problems } });
  });
}

/**
 * Reads the fields of one record by key; dots lead into the records that it holds:
 * `const read = fields(json); read('_embedded.user.full_name', label)`.
 *
 * Pass a plain reader for a field that the record can't do without, and wrap it in `expected` or `optional` for others.
 */
export function fields(json: unknown) {
  const record = asSent<Record<string, unknown>>(json);
  return <T>(path: string, read: Reader<T>): T => {
    const dot = path.indexOf('.');
    if (dot < 0) return readAt(path, read, record[path]);
    const key = path.slice(0, dot);
    return readAt(key, (inner) => fields(inner)(path.slice(dot + 1), read), record[key]);
  };
}

/** A text. Words of a fixed set pass unchecked, `text<Role>`: a newer service may know more of them. */
export function text<T extends string = string>(value: unknown): T {
  if (typeof value === 'number') return String(value) as T;
  if (typeof value !== 'string') throw new UnreadableRecordError('not a text');
  return value as T;
}

/** A text that people read: empty when the service has none. */
export const label = (value: unknown): string => optional(text)(value) ?? '';

/** Old records hold some numbers as texts. */
export function number(value: unknown): number {
  const read = typeof value === 'string' && value.trim() ? Number(value) : value;
  if (typeof read !== 'number' || Number.isNaN(read)) throw new UnreadableRecordError('not a number');
  return read;
}

/** Some services write the same value both ways, such as the exercise id "0" of assignments. */
export function textOrNumber(value: unknown) {
  return typeof value === 'number' ? value : text(value);
}

/** A flag that the service leaves out is off. */
export const flag = (value: unknown) => Boolean(value);

/** A record that the app passes on with the service's own keys. */
export function asSent<T extends object>(value: unknown): T {
  if (typeof value !== 'object' || value === null || Array.isArray(value))
    throw new UnreadableRecordError('not a record');
  return value as T;
}

function asList(value: unknown): unknown[] {
  if (!Array.isArray(value)) throw new UnreadableRecordError('not a list');
  return value;
}

/** For a list such as the choices of a question: if one entry can't be read, the whole list is unreadable. */
export function wholeListOf<T>(read: Reader<T>): Reader<T[]> {
  return (value) => asList(value).map((entry) => readAt('*', read, entry));
}

/** A list without the entries that cannot be read. */
export function listOf<T>(read: Reader<T>): Reader<T[]> {
  return (value) => {
    const list: T[] = [];
    for (const entry of asList(value)) {
      try {
        list.push(readAt('*', read, entry));
      } catch (error) {
        tellLeftOut(error);
      }
    }
    return list;
  };
}

/** A record with keys such as ids, without the entries that cannot be read. */
export function mapOf<T>(read: Reader<T>): Reader<Record<string, T>> {
  const readEntries = listOf((entry): [string, T] => {
    const [id, value] = entry as [string, unknown];
    return [id, read(value)];
  });
  return (value) => Object.fromEntries(readEntries(Object.entries(asSent(value))));
}

/** What the service left out stays out, and null stays null. What cannot be read counts as left out. */
export function optional<T>(read: Reader<T>): Reader<T | null | undefined> {
  return (value) => {
    if (value === null || value === undefined) return value;
    try {
      return read(value);
    } catch (error) {
      if (error instanceof UnreadableDateError) throw error;
      tellLeftOut(error);
      return undefined;
    }
  };
}

/**
 * For a field that every record should have. A record without it is still shown, so the value may be undefined. The
 * type doesn't say so: the app would have to check for that in a hundred places.
 */
export const expected = optional as <T>(read: Reader<T>) => Reader<T>;

/** Null for what is missing or can't be read, and also for an empty text and 0. */
export function orNull<T>(read: Reader<T>): Reader<T | null> {
  return (value) => (value ? (optional(read)(value) ?? null) : null);
}

/** A list of texts. It is empty if the service sends no list. */
export const texts = (value: unknown): string[] => optional(listOf(text))(value) ?? [];

/** Classes named by their tags, a list for each. A flat list names one class. */
export function tagSets(value: unknown): string[][] {
  const sets = listOf((entry) => entry)(value);
  return sets.every((entry) => typeof entry === 'string') && sets.length > 0 ? [sets] : listOf(listOf(text))(sets);
}

/** A moment. Many services write it in UTC, but leave out the time zone. */
export const instant = (value: unknown): Date =>
  dateOf(value, (written) => new Date(written.replace(/T[\d:.]+$/, '$&Z')));

/** What the clock on the school's wall shows, written without a zone: 07:30 is 07:30 on every device. */
export const wallClock = (value: unknown): Date => dateOf(value, parseDateIgnoringTimezone);

/** For the date when something was made, changed or planned: where it can't be read, it is left out, not its record. */
export const stamp =
  (read: Reader<Date>): Reader<Date> =>
  (value) => {
    try {
      return read(value);
    } catch {
      throw new UnreadableRecordError('not a date');
    }
  };

function dateOf(value: unknown, parse: (written: string) => Date) {
  const date = typeof value === 'string' ? parse(value) : null;
  if (!date || Number.isNaN(date.getTime())) throw new UnreadableDateError('not a date');
  return date;
}
