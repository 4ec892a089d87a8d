import { RNUtils } from '@/platform/RNUtils';

test('the latest reading stands while the clock does not answer', async () => {
  jest.useFakeTimers();
  const read = jest.spyOn(RNUtils, 'getMonotonicClockTime').mockResolvedValue(5000);
  const { getTick } = require('./getTick') as typeof import('./getTick');
  expect(getTick()).toBeNull();
  await jest.advanceTimersByTimeAsync(0);
  expect(getTick()).toBe(5000);
  read.mockRejectedValueOnce(new Error('asleep'));
  await jest.advanceTimersByTimeAsync(1000);
  expect(getTick()).toBe(5000);
  read.mockResolvedValue(7000);
  await jest.advanceTimersByTimeAsync(1000);
  expect(getTick()).toBe(7000);
  jest.useRealTimers();
});
