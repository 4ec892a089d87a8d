import { getTick } from './getTick';

/** The school's time less that of `getTick`, in ms: one entry for each of the last replies that had a date. */
let leads: number[] = [];
const replyCount = 10;

let hasReplied = false;

export function followSchoolClock({ headers, ok }: Response): void {
  const tick = getTick();
  // A refusal may come from something on the way, such as a web filter, which has a clock of its own.
  if (tick === null || !ok) return;
  hasReplied = true;
  const date = Date.parse(headers.get('Date') ?? '');
  if (!Number.isNaN(date)) leads = [date - tick, ...leads].slice(0, replyCount);
}

/** In ms; undefined before the first reply of this run. The device's date counts only if no reply had a date. */
export function getSchoolTime(): number | undefined {
  const tick = getTick();
  if (tick === null || !hasReplied) return undefined;
  // An iPhone may repeat a reply that it has kept, with its old date: the greatest lead is that of a fresh one.
  return leads.length > 0 ? Math.max(...leads) + tick : Date.now();
}
