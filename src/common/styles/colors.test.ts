import { colors, hexToFlatRGB, hexToRGBA } from './colors';

test.each([
  [hexToRGBA(colors.DARK_BLUE, 0.65), 'rgba(10, 56, 161, 0.65)'],
  [hexToRGBA('#ffffff'), 'rgba(255, 255, 255, 1)'],
  [hexToRGBA('#00000080'), `rgba(0, 0, 0, ${128 / 255})`],
  [hexToRGBA('#00000080', 0), 'rgba(0, 0, 0, 0)'],
  [hexToFlatRGB('#000000', 0.2), 'rgb(204, 204, 204)'],
  [hexToFlatRGB(colors.DARK_BLUE), 'rgb(10, 56, 161)'],
  [hexToFlatRGB(colors.DARK_BLUE, 0), 'rgb(255, 255, 255)'],
])('%s is %s', (color, expected) => expect(color).toBe(expected));
