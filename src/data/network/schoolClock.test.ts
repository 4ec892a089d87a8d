import * as clock from '@/common/getTick';
import { followSchoolClock, getSchoolTime } from './schoolClock';

it('goes by the latest date, also when an iPhone gives an earlier reply again', () => {
  const tick = jest.spyOn(clock, 'getTick').mockReturnValue(1000);
  const hear = (date?: string) => followSchoolClock(new Response('', { headers: date ? { Date: date } : {} }));
  hear();
  expect(getSchoolTime()).toBeCloseTo(Date.now(), -4);
  hear('Tue, 12 May 2026 10:00:00 GMT');
  tick.mockReturnValue(61_000);
  hear('Tue, 12 May 2026 09:00:00 GMT');
  expect(getSchoolTime()).toBe(Date.UTC(2026, 4, 12, 10, 1));
});
