import { device } from '@/platform/pretend/pretend';
import { RNUtils } from '@/platform/RNUtils';

test('the latest reading stands only while the clock does not answer', async () => {
  jest.useFakeTimers();
  const read = jest.spyOn(RNUtils, 'getMonotonicClockTime').mockResolvedValue(5000);
  const { getTick } = require('./getTick') as typeof import('./getTick');
  const tickAfter = async (ms: number) => {
    await jest.advanceTimersByTimeAsync(ms);
    return getTick();
  };
  expect(getTick()).toBeNull();
  expect(await tickAfter(0)).toBe(5000);
  read.mockRejectedValueOnce(new Error('asleep'));
  expect(await tickAfter(1000)).toBe(5000);
  read.mockResolvedValue(7000);
  expect(await tickAfter(1000)).toBe(7000);

  device.state('background');
  read.mockResolvedValue(8000);
  expect(await tickAfter(1000)).toBe(8000);
  // Somebody sets the date back: an iPhone ends none of its timers before their date.
  jest.clearAllTimers();
  read.mockResolvedValue(9000);
  device.state('active');
  expect(await tickAfter(0)).toBe(9000);
  read.mockResolvedValue(10_000);
  expect(await tickAfter(1000)).toBe(10_000);
  jest.useRealTimers();
});
