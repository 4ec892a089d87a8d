import { act, render, screen } from '@testing-library/react-native';
import { lockAsync, unlockAsync } from 'expo-screen-orientation';
import { StatusBar, Text } from 'react-native';
import * as orientation from './orientation.ts';
import * as bars from './systemBars.tsx';

jest.mock('expo-screen-orientation', () => ({
  lockAsync: jest.fn(async () => {}),
  unlockAsync: jest.fn(async () => {}),
  OrientationLock: { PORTRAIT_UP: 'portrait', LANDSCAPE: 'landscape' },
}));
jest.mock('react-native-safe-area-context', () => ({
  initialWindowMetrics: null,
  useSafeAreaInsets: jest.fn(() => ({ top: 48, left: 0, right: 0, bottom: 24 })),
}));

const Insets = () => <Text>{JSON.stringify(bars.useInsets())}</Text>;

it('keeps what a change of the status bar does not name, and draws its colour only while it is shown', () => {
  const hide = jest.spyOn(StatusBar, 'setHidden');
  render(<bars.StatusBarBackdrop />);
  const color = () => screen.toJSON()?.props.style.backgroundColor;
  expect(color()).toBeUndefined();
  act(() => bars.setStatusBar({ color: 'black' }));
  expect([color(), hide.mock.calls]).toEqual(['black', []]);
  act(() => bars.setStatusBar({ hidden: true }));
  expect(screen.toJSON()).toBeNull();
  act(() => bars.setStatusBar({ hidden: false, fade: true }));
  expect([color(), hide.mock.calls]).toEqual([
    'black',
    [
      [true, 'none'],
      [false, 'fade'],
    ],
  ]);
});

it('leaves the top to the headers on Android, also when the toolkit was asked for it too early', () => {
  render(<Insets />);
  screen.getByText('{"top":0,"left":0,"right":0,"bottom":24}');
  expect(bars.getStatusBarHeight()).toBe(48);
});

it('turns the screen as the last call says, however slow the first is and even after a refusal', async () => {
  const turned: unknown[] = [];
  const turn = async (to?: unknown) => {
    await new Promise((resolve) => setTimeout(resolve, turned.length ? 0 : 20));
    turned.push(to ?? 'any');
    if (to === 'landscape') throw new Error('refused');
  };
  jest.useFakeTimers();
  jest.mocked(lockAsync).mockImplementation(turn);
  jest.mocked(unlockAsync).mockImplementation(turn);
  for (const which of ['landscape', 'portrait', 'any', 'portrait'] as const) {
    orientation.allow(which);
    if (which === 'landscape') await Promise.resolve();
  }
  await jest.advanceTimersByTimeAsync(60);
  jest.useRealTimers();
  expect(turned).not.toContain('any');
  expect(turned.at(-1)).toBe('portrait');
});
