/*
 * Presses a touchable on Android and on iOS and checks which presses reach its handler, when they
 * do, and what it tells screen readers and the touch system. The platform is shared state that a
 * test sets before it renders and that goes back to Android afterwards. Fake timers hold back the
 * next frame, while the press times come from a mocked `performance.now`.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { View } from 'react-native';
import { device } from '@/platform/pretend/pretend';
import { NativeTouchable } from './NativeTouchable';

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  device.os = 'android';
});

describe.each(['android', 'ios'] as const)('on %s', (os) => {
  // Gives the times of the presses that got through. The handler runs within the press itself,
  // because of `fireOnPressImmediately`, so it still reads the `now` of that turn of the loop.
  const pressAt = (times: number[], props: { minWaitBetweenClicks?: number }) => {
    device.os = os;
    const accepted: number[] = [];
    const clock = jest.spyOn(performance, 'now');
    let now = 0;
    render(
      <NativeTouchable {...props} testID="touchable" fireOnPressImmediately onPress={() => accepted.push(now)}>
        <View />
      </NativeTouchable>,
    );
    for (now of times) {
      clock.mockReturnValue(now);
      // A wait reckoned by `Date` would come out about an hour below zero after the jump, and the
      // press at 550 would be dropped.
      jest.setSystemTime(now > 400 ? 0 : 3_600_000); // The device's clock is set back an hour in between.
      fireEvent.press(screen.getByTestId('touchable'));
    }
    clock.mockRestore();
    return accepted;
  };

  // With a wait of 500, the press at 300 is dropped and leaves 0 as the last accepted one, so 550
  // passes. Counted from 300, only 250 ms would have gone by. At 510 exactly 500 have passed since
  // 10, which is enough.
  it.each([
    ['drops a press that comes too soon, without waiting anew', 500, [0, 300, 550], [0, 550]],
    ['takes a press right at the end of the wait', 500, [10, 510], [10, 510]],
    ['takes every press when no wait is asked for', undefined, [0, 1, 2], [0, 1, 2]],
  ])('%s', (_, minWaitBetweenClicks, times, expected) => {
    expect(pressAt(times, { minWaitBetweenClicks })).toEqual(expected);
  });

  it('is a button as high and as wide as a finger, unless it holds buttons of its own', () => {
    device.os = os;
    render(
      <>
        <NativeTouchable testID="small">
          <View />
        </NativeTouchable>
        <NativeTouchable accessible={false} testID="card">
          <View />
        </NativeTouchable>
      </>,
    );
    const small = () => screen.getByTestId('small').props;
    // The room is half of what is lacking to 44: (44 - 20) / 2 = 12 and (44 - 16) / 2 = 14. When
    // neither side lacks any, there is no `hitSlop` at all instead of four zeros.
    for (const [height, width, room] of [
      [20, 60, { top: 12, bottom: 12, left: 0, right: 0 }],
      [60, 16, { top: 0, bottom: 0, left: 14, right: 14 }],
      [60, 60, undefined],
    ]) {
      fireEvent(screen.getByTestId('small'), 'layout', { nativeEvent: { layout: { height, width } } });
      expect([small().accessibilityRole, small().hitSlop]).toEqual(['button', room]);
    }
    const { accessible, accessibilityRole } = screen.getByTestId('card').props;
    expect([accessible, accessibilityRole]).toEqual([false, undefined]);
  });

  it('runs the handler in the next frame, after the press was drawn', () => {
    device.os = os;
    const onPress = jest.fn();
    render(
      <NativeTouchable onPress={onPress}>
        <View testID="child" />
      </NativeTouchable>,
    );
    fireEvent.press(screen.getByTestId('child'));
    expect(onPress).not.toHaveBeenCalled();
    // Long enough for the one frame that the handler waits for.
    jest.advanceTimersByTime(50);
    expect(onPress).toHaveBeenCalledTimes(1);
  });
});
