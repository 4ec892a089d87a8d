import { measure, measureWith, type Placed } from './findInScrollView';

test('what stands on a page is found there while it scrolls, though a text answers before the page does', async () => {
  let scrolled = 0;
  const text: Placed = { measureInWindow: (tell) => tell(0, 500 - scrolled, 300, 20) };
  const page: Placed = { measureInWindow: (tell) => void setTimeout(() => tell(0, -scrolled, 300, 2000), 0) };
  const found = measureWith(page, () => measure(text));
  scrolled = 40;
  const [at, { top }] = await found;
  expect(top - at.top).toBe(500);
});
