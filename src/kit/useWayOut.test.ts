import { renderHook } from '@testing-library/react-native';
import { useWayOut } from './useWayOut';

it('leaves once for two quick presses, and again later though the clock was set back', () => {
  jest.useFakeTimers();
  const leave = jest.fn();
  const { result: press } = renderHook(() => useWayOut(leave));
  press.current();
  press.current();
  expect(leave).toHaveBeenCalledTimes(1);

  jest.advanceTimersByTime(1000);
  jest.setSystemTime(Date.now() - 3_600_000);
  press.current();
  expect(leave).toHaveBeenCalledTimes(2);
  jest.useRealTimers();
});
