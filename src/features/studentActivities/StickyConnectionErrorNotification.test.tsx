import { render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { device } from '@/platform/pretend/pretend';
import { StickyConnectionErrorNotification } from './StickyConnectionErrorNotification';

jest.mock('@/platform/systemBars', () => ({ getStatusBarHeight: () => 20 }));
afterEach(() => {
  device.os = 'android';
});

it.each(['android', 'ios'] as const)('leaves the clock of %s free', (os) => {
  device.os = os;
  render(<StickyConnectionErrorNotification visible />);
  expect(StyleSheet.flatten(screen.root.props.style).marginTop).toBe(20);
});
