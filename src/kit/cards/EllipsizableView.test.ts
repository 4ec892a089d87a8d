import { howManyChildrenFit } from './EllipsizableView';

test.each([
  [120, [50, 50, 50], 1],
  [150, [50, 50, 50], 3],
  [50, [100], 0],
  [50, [], 0],
])('in %d points fit of %p', (available, widths, count) => {
  expect(howManyChildrenFit(available, widths, 30)).toBe(count);
});
