import { parseDateIgnoringTimezone } from '@/common/dateUtils';

/** A record that cannot be read. It names the key and never the value, which may be a person's. */
export class UnreadableRecordError extends Error {
  readonly problem: string;
  readonly path: string[];

  constructor(problem: string, path: string[] = []) {
    super(path.length > 0 ? `${path.join('.')}: ${problem}` : problem);
    this.name = 'UnreadableRecordError';
    this.problem = problem;
    this.path = path;
  }
}

/** Gives a value of a service's reply back as what it should be, or throws `UnreadableRecordError`. */
export type Reader<T> = (value: unknown) => T;

function readAt<T>(key: string, read: Reader<T>, value: unknown): T {
  try {
    return read(value);
  } catch (error) {
    if (!(error instanceof UnreadableRecordError)) throw error;
    throw new UnreadableRecordError(error.problem, [key, ...error.path]);
  }
}

/**
 * Reads the fields of one record by key; dots lead into the records that it holds:
 * `const read = fields(json); read('_embedded.user.full_name', text)`.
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
  if (typeof value !== 'string') throw new UnreadableRecordError('not a text');
  return value as T;
}

/** A text that people read: empty when the service has none. */
export function label(value: unknown): string {
  return value == null ? '' : text(value);
}

export function number(value: unknown): number {
  if (typeof value !== 'number') throw new UnreadableRecordError('not a number');
  return value;
}

/** Some services write the same value both ways, such as the exercise id "0" of assignments. */
export function textOrNumber(value: unknown) {
  return typeof value === 'number' ? value : text(value);
}

/** A flag that the service leaves out is off. */
export function flag(value: unknown): boolean {
  if (typeof value !== 'boolean' && value != null) throw new UnreadableRecordError('not a flag');
  return value ?? false;
}

/** A record that the app passes on with the service's own keys. */
export function asSent<T extends object>(value: unknown): T {
  if (typeof value !== 'object' || value === null || Array.isArray(value))
    throw new UnreadableRecordError('not a record');
  return value as T;
}

export function listOf<T>(read: Reader<T>): Reader<T[]> {
  return (value) => {
    if (!Array.isArray(value)) throw new UnreadableRecordError('not a list');
    return value.map((entry) => readAt('*', read, entry));
  };
}

/** A record whose keys are ids. */
export function mapOf<T>(read: Reader<T>): Reader<Record<string, T>> {
  return (value) =>
    Object.fromEntries(
      Object.entries(asSent<Record<string, unknown>>(value)).map(([id, entry]) => [id, readAt('*', read, entry)]),
    );
}

/** What the service left out stays out, and null stays null. */
export function optional<T>(read: Reader<T>): Reader<T | null | undefined> {
  return (value) => (value == null ? value : read(value));
}

/** Null for everything empty. */
export function orNull<T>(read: Reader<T>): Reader<T | null> {
  return (value) => (value ? read(value) : null);
}

/** The empty list for a missing one. */
export function texts(value: unknown): string[] {
  return value == null ? [] : listOf(text)(value);
}

/** Classes named by their tags, a list for each. A flat list names one class. */
export function tagSets(value: unknown): string[][] {
  const sets = listOf((entry) => entry)(value);
  return sets.every((entry) => typeof entry === 'string') && sets.length > 0 ? [sets] : listOf(listOf(text))(sets);
}

/** A moment, written with its zone. */
export function instant(value: unknown): Date {
  return valid(new Date(text(value)));
}

/** What the clock on the school's wall shows, written without a zone: 07:30 is 07:30 on every device. */
export function wallClock(value: unknown): Date {
  return valid(parseDateIgnoringTimezone(text(value)));
}

function valid(date: Date) {
  if (Number.isNaN(date.getTime())) throw new UnreadableRecordError('not a date');
  return date;
}
