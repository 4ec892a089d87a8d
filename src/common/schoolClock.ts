import { getTick } from './getTick';

/** What the school's clock is ahead of the tick, in ms, by each of the last replies that told a date. */
let leads: number[] = [];
const replyCount = 10;

let hasReplied = false;

export function followSchoolClock({ headers, ok }: Response): void {
  const tick = getTick();
  // A refusal may be the page of something on the way.
  if (tick === null || !ok) return;
  hasReplied = true;
  const date = Date.parse(headers.get('Date') ?? '');
  if (!Number.isNaN(date)) leads = [date - tick, ...leads].slice(0, replyCount);
}

/** In ms, whatever date the device has, but where replies tell none; absent before the first reply of this run. */
export function getSchoolTime(): number | undefined {
  const tick = getTick();
  if (tick === null || !hasReplied) return undefined;
  // An iPhone may give a reply that it has kept, with the date of its first time.
  return leads.length > 0 ? Math.max(...leads) + tick : Date.now();
}
