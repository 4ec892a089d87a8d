import { range } from 'es-toolkit';
import * as clock from './getTick';
import { followSchoolClock, getSchoolTime } from './schoolClock';

it('goes by the latest date of the last replies, also when an iPhone gives an earlier one again', () => {
  const tick = jest.spyOn(clock, 'getTick').mockReturnValue(1000);
  const hear = (date?: string) => followSchoolClock(new Response('', { headers: date ? { Date: date } : {} }));
  expect(getSchoolTime()).toBeUndefined();
  hear();
  expect(getSchoolTime()).toBeCloseTo(Date.now(), -4);
  hear('Tue, 12 May 2026 10:00:00 GMT');
  tick.mockReturnValue(61_000);
  hear('Tue, 12 May 2026 09:00:00 GMT');
  expect(getSchoolTime()).toBe(Date.UTC(2026, 4, 12, 10, 1));

  hear('Thu, 14 May 2026 10:00:00 GMT');
  for (const _ of range(10)) hear('Tue, 12 May 2026 10:01:00 GMT');
  // Refused by something on the way, whose own clock is wrong.
  followSchoolClock(new Response('', { status: 503, headers: { Date: 'Thu, 14 May 2026 10:00:00 GMT' } }));
  expect(getSchoolTime()).toBe(Date.UTC(2026, 4, 12, 10, 1));
});
