import { Dimensions } from 'react-native';
import { device } from '@/platform/pretend/pretend';
import { SafeDimensions, updateSafeAreaInsets } from './SafeDimensions';
import * as screen from './screenUtils';

const show = (width: number, height: number) =>
  Dimensions.set({
    window: { width, height, scale: 2, fontScale: 1 },
    screen: { width, height, scale: 2, fontScale: 1 },
  });

afterEach(() => {
  device.os = 'android';
});

type Size = [width: number, height: number];
test.each<[string, () => boolean, Size, Size]>([
  ['isBigScreen', screen.isBigScreen, [1024, 768], [1000, 700]],
  ['isBigScreen, turned', screen.isBigScreen, [800, 1280], [1280, 600]],
  ['allowDoubleColumnContent', screen.allowDoubleColumnContent, [781, 900], [780, 900]],
  ['isAboveResponsiveBreakPoint', screen.isAboveResponsiveBreakPoint, [1024, 768], [1023, 768]],
  ['isSmallerThanIPhone6', screen.isSmallerThanIPhone6, [320, 568], [375, 667]],
  ['landscape', screen.landscape, [568, 320], [320, 568]],
])('%s', (_, isSo, yes, no) => {
  show(...yes);
  expect(isSo()).toBe(true);
  show(...no);
  expect(isSo()).toBe(false);
});

test('the safe window leaves out the insets', () => {
  show(375, 812);
  updateSafeAreaInsets({ top: 44, left: 0, right: 0, bottom: 34 });
  expect(SafeDimensions.get('window')).toMatchObject({ width: 375, height: 734 });
  expect(SafeDimensions.get('screen')).toMatchObject({ width: 375, height: 812 });
});
