import { getTick } from '@/common/getTick';

/** What the school's clock is ahead of the tick, in ms; null before its first reply in this run. */
let lead: number | null = null;
/** The same of the device's own, which has to do where replies tell no date. */
let ownLead: number | null = null;

export function followSchoolClock({ headers, ok }: Response): void {
  const tick = getTick();
  // A refusal may be the page of something on the way.
  if (tick === null || !ok) return;
  const date = Date.parse(headers.get('Date') ?? '');
  if (Number.isNaN(date)) ownLead ??= Date.now() - tick;
  // An iPhone may give a reply that it has kept, with the date of its first time.
  else lead = Math.max(lead ?? date - tick, date - tick);
}

/** In ms, whatever date the device has; absent while it is unknown. */
export function getSchoolTime(): number | undefined {
  const tick = getTick();
  const known = lead ?? ownLead;
  return tick === null || known === null ? undefined : known + tick;
}
