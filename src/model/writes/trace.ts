import { union } from 'es-toolkit';
import { md5 } from 'js-md5';

/**
 * What is remembered of a record until the school surely holds it. When the two differ, it tells whose is newer: an
 * older text of this device may arrive late, what another device wrote since must stay.
 */
export interface Trace {
  /**
   * When it was written, in ms of the school's clock. That is unknown before the first reply of a run: then absent, and
   * by the device's date once it was sent.
   */
  at?: number;
  /** Prints of what this device has sent of it, and of what it had found at the school. */
  known: string[];
  /** Just as it is now it was sent, or even accepted. An older request may yet undo that. */
  sent?: 'maybe' | 'accepted';
}

interface Traced {
  trace?: Trace;
}

/** The same for equal contents, whether a field is empty, null or absent: the school may fill in what it was not told. */
export const printOf = (content: unknown): string =>
  md5(JSON.stringify(content, (_, value: unknown) => (value === '' ? undefined : (value ?? undefined))));

/** For what is written in place of a record, or where there was none. */
export const traceOver = <T extends Traced>(held: T | undefined, print: (held: T) => string, at?: number): Trace => ({
  at,
  known: held ? (held.trace?.known ?? [print(held)]) : [],
});

/** For a record whose request leaves now. */
export const traceSent = ({ trace }: Traced, print: string): Trace => ({
  at: trace?.at ?? Date.now(),
  known: union(trace?.known ?? [], [print]),
  sent: 'maybe',
});

/** For a record that the school has accepted, unless it was changed since. */
export const traceAccepted = ({ trace }: Traced): Trace | undefined =>
  trace?.sent ? { ...trace, sent: 'accepted' } : trace;

/** Whether the school's record is newer than the one that waits here. */
export function isOvertaken({ trace }: Traced, print: string, recordedAt?: Date | null): boolean {
  if (!trace || trace.known.includes(print)) return false;
  return trace.at !== undefined && recordedAt ? recordedAt.getTime() > trace.at : Boolean(trace.sent);
}
