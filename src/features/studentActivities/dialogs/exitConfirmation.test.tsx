import '@/kit/testing/runningAnimations';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { unseenMs } from '@/kit/contexts/DialogContext';
import { ActivityExitConfirmationModal } from './ActivityExitConfirmationModal';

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
  act(() => jest.advanceTimersByTime(unseenMs));
  fireEvent.press(exit);
  act(() => jest.advanceTimersByTime(300));
  fireEvent.press(exit);
  expect(told).toEqual([]);
  act(() => jest.advanceTimersByTime(500));
  expect(told).toEqual(['close', 'exit']);
});
