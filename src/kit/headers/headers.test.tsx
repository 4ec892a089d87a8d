import { render, screen } from '@testing-library/react-native';
import { StyleSheet, View } from 'react-native';
import { device } from '@/platform/pretend/pretend';
import { leaveToHeaders } from '@/platform/statusBarRoom';
import { SafeAreaInsetsContext } from '../contexts/SafeAreaInsetsContext';
import { SafeAreaView } from '../layout/SafeAreaView';
import { getActionWidth, Header } from './Header';
import { ToolbarHeader } from './ToolbarHeader';
import { TopLevelPageHeader } from './TopLevelPageHeader';

jest.mock('@/platform/systemBars', () => ({ getStatusBarHeight: () => 0 }));

afterEach(() => {
  device.os = 'android';
});

/** Everything that pushes content down: margins and paddings at the top of the views around it. */
function getSpaceAbove(testID: string) {
  let space = 0;
  for (let view = screen.getByTestId(testID).parent; view; view = view.parent) {
    if (typeof view.type !== 'string') continue;
    const { marginTop = 0, paddingTop = 0 } = StyleSheet.flatten(view.props.style) ?? {};
    space += Number(marginTop) + Number(paddingTop);
  }
  return space;
}

const content = <View testID="content" />;
const headers = [
  <Header key="Header">{content}</Header>,
  <ToolbarHeader key="ToolbarHeader">{content}</ToolbarHeader>,
  <TopLevelPageHeader key="TopLevelPageHeader" title="Créditos" rightIcon={content} rightIconStyle={{}} />,
];

it.each([
  // The headers make room for a plain status bar.
  ['ios', { top: 20 }, [20 + 5, 20 + 5, 20]],
  // The safe area makes room for an iPad's status bar, which is higher, and for a notch.
  ['ios', { top: 24 }, [24 + 11, 24 + 11, 24]],
  ['ios', { top: 59 }, [59 + 11, 59 + 11, 59]],
  ['ios', { left: 47, right: 47 }, [11, 11, 0]],
  // On Android the headers make room for every status bar.
  ['android', { top: 24 }, [24, 24 + 8, 24]],
  ['android', { top: 59 }, [59, 59 + 8, 59]],
] as const)('on %s with the insets %j room for the status bar is made once', (os, given, expected) => {
  device.os = os;
  const whole = { top: 0, left: 0, right: 0, bottom: 0, ...given };
  const insets = leaveToHeaders(os, whole);
  const statusBarHeight = whole.top - insets.top;
  Object.assign(jest.requireMock('@/platform/systemBars'), { getStatusBarHeight: () => statusBarHeight });
  const spaces = headers.map((header) => {
    render(
      <SafeAreaInsetsContext value={insets}>
        <SafeAreaView>{header}</SafeAreaView>
      </SafeAreaInsetsContext>,
    );
    return getSpaceAbove('content');
  });
  expect(spaces).toEqual(expected);
});

it.each([
  [130, 130],
  ['large', 110],
  [undefined, 43],
  [Number.NaN, 43],
  ['small', 43],
])('gives actions of size %s a width of %i', (size, width) => {
  expect(getActionWidth(size)).toBe(width);
});
