/*
 * Checks how a highlight fills the gaps in its record, how it treats its two indices, and that it
 * survives a trip through JSON.
 */
import { ChapterHighlight } from './ChapterHighlight';

it('tells a highlighted part that starts the paragraph from a whole paragraph', () => {
  const start = ChapterHighlight.load({ chapterId: 'c', content: '<p>Olá</p>', initialIndex: 0, finalIndex: 3 });
  // An end of 0 loads as null, while a start of 0 stays 0, so only the first record keeps its
  // range.
  const whole = ChapterHighlight.load({ chapterId: 'c', content: '<p>Olá</p>', initialIndex: null, finalIndex: 0 });
  expect([start.initialIndex, start.finalIndex]).toEqual([0, 3]);
  expect([whole.initialIndex, whole.finalIndex]).toEqual([null, null]);
  expect(whole).toMatchObject({ id: '', comment: null, hashtags: [], shared: false, syncStatus: {}, anchors: [] });
  expect(whole.updatedAt).toBeUndefined();
});

it('is read back from storage with its dates', () => {
  const highlight = new ChapterHighlight({
    chapterId: 'c',
    content: '',
    comment: '',
    updatedAt: '2024-03-04T10:00:00Z',
  });
  expect(highlight.updatedAt).toEqual(new Date('2024-03-04T10:00:00Z'));
  // JSON turns the dates into texts, and the constructor makes dates of them again.
  expect(ChapterHighlight.load(JSON.parse(JSON.stringify(highlight)))).toEqual(highlight);
});
