import { getTick } from '@/common/getTick';

/** What the school's clock is ahead of the tick, in ms; null before its first reply in this run. */
let lead: number | null = null;

export function followSchoolClock({ headers, ok }: Response): void {
  const tick = getTick();
  // A refusal may be the page of something on the way.
  if (tick === null || !ok) return;
  const date = Date.parse(headers.get('Date') ?? '');
  // Browsers hide the header: there the device's date has to do.
  if (!Number.isNaN(date)) lead = date - tick;
  else lead ??= Date.now() - tick;
}

/** In ms, whatever date the device has; absent while it is unknown. */
export function getSchoolTime(): number | undefined {
  const tick = getTick();
  return tick === null || lead === null ? undefined : lead + tick;
}
