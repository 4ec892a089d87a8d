import { StyleSheet } from './css';
import { aspectRatioToPadding, multilineEllipsis } from './styleUtils';

it('names each style as the page shows it', () => {
  const card = { color: 'red', padding: 8, web: { padding: 16 }, ios: { padding: 1 }, android: { margin: 1 } };
  expect(StyleSheet.create({ card }, (style) => JSON.stringify(style))).toEqual({
    card: '{"color":"red","padding":16}',
  });
});

it('measures boxes of the page', () => {
  expect(aspectRatioToPadding({ aspectRatioWidth: 16, aspectRatioHeight: 9 })).toEqual({ paddingBottom: '56.25%' });
  expect(multilineEllipsis({ numberOfLines: 3, lineHeight: 20 })).toMatchObject({ lineHeight: '20px', maxHeight: 60 });
  expect(multilineEllipsis({ numberOfLines: 3, lineHeight: '1.5em' })).toEqual({});
});
