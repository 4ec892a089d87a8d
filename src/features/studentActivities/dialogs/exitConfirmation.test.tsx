import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { ActivityExitConfirmationModal } from './ActivityExitConfirmationModal';

// Tests end every animation at once. This is about what happens during one.
jest.mock('react-native/Libraries/Animated/AnimatedMock', () =>
  jest.requireActual('react-native/Libraries/Animated/AnimatedImplementation'),
);
jest.mock('react-native/src/private/animated/NativeAnimatedHelper', () => {
  const { default: helper } = jest.requireActual('react-native/src/private/animated/NativeAnimatedHelper');
  return { __esModule: true, default: { ...helper, shouldUseNativeDriver: () => false } };
});

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('stays over the page until a second tap can no longer begin the activity again', () => {
  const told: string[] = [];
  const tell = (what: string) => () => told.push(what);
  render(
    <ActivityExitConfirmationModal
      activityType="homework"
      onClose={tell('close')}
      onConfirm={tell('confirm')}
      onExitPress={tell('exit')}
      visible
    />,
  );
  const exit = screen.getByText('Sair da Lista');
  fireEvent.press(exit);
  act(() => jest.advanceTimersByTime(300));
  fireEvent.press(exit);
  expect(told).toEqual([]);
  act(() => jest.advanceTimersByTime(500));
  expect(told).toEqual(['close', 'exit']);
});
