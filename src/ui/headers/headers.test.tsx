import { render, screen } from '@testing-library/react-native';
import { StyleSheet, View } from 'react-native';
import { updateSafeAreaInsets } from '@/common/styles/SafeDimensions';
import { device } from '@/platform/pretend/pretend';
import { SafeAreaInsetsContext } from '../contexts/SafeAreaInsetsContext';
import { SafeAreaView } from '../layout/SafeAreaView';
import { getActionWidth, Header } from './Header';
import { ToolbarHeader } from './ToolbarHeader';
import { TopLevelPageHeader } from './TopLevelPageHeader';

jest.mock('@/platform/systemBars', () => ({ statusBarHeight: 0 }));

afterEach(() => {
  device.os = 'android';
  updateSafeAreaInsets({ top: 0, left: 0, right: 0, bottom: 0 });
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
  // Without a notch the safe area leaves the 20 points of the status bar to the header.
  ['ios', 0, [20 + 5, 20 + 5, 20]],
  ['ios', 24, [24 + 11, 24 + 11, 24]],
  ['ios', 59, [59 + 11, 59 + 11, 59]],
  // Android always does.
  ['android', 0, [0, 8, 0]],
  ['android', 24, [24, 24 + 8, 24]],
  ['android', 59, [59, 59 + 8, 59]],
] as const)('on %s with %i points above the content makes room for the status bar once', (os, top, expected) => {
  device.os = os;
  Object.assign(jest.requireMock('@/platform/systemBars'), { statusBarHeight: top });
  const insets = { top: os === 'ios' ? top : 0, left: 0, right: 0, bottom: 0 };
  updateSafeAreaInsets(insets);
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
