import { Dimensions } from 'react-native';
import { createBoxStyles } from './createBoxStyles';
import { shouldShowImage } from './shouldShowImage';

const getStyles = createBoxStyles(({ giveWay, grow, growSome }) => ({
  text: { fontSize: grow(20), padding: giveWay(24) },
  name: { fontSize: growSome(20) },
}));

test.each([
  ['normal letters', 1, 1, { letters: 20, padding: 24, name: 20 }, true],
  ['the largest ones of the reader', 2, 1, { letters: 40, padding: 12, name: 30 }, false],
  ['as large ones of the system, which enlarges all texts itself', 1, 2, { letters: 40, padding: 12, name: 30 }, false],
])('on a phone a box with %s', (_, readers, fontScale, seen, hasPicture) => {
  const window = { width: 360, height: 740, scale: 2, fontScale };
  Dimensions.set({ window, screen: window });
  const { text, name } = getStyles(readers);
  expect({ letters: text.fontSize * fontScale, padding: text.padding, name: name.fontSize * fontScale }).toEqual(seen);
  expect(shouldShowImage(readers)).toBe(hasPicture);
});
