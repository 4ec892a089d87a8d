import { play } from '../fixtures';

test('tags stay when a reply lacks them; subjects go', () => {
  const tag = (id: string) => ({ id, name: id, kindId: 'unit' });
  const subject = (id: string) => ({ id, name: id, color: 'red' });
  const before = play([
    { type: 'FETCH_TAGS_SUCCESS', data: [tag('a'), tag('b')] },
    { type: 'SUBJECTS_RECEIVED', subjects: [subject('a'), subject('b')] },
  ]);
  const again = play(
    [
      { type: 'FETCH_TAGS_SUCCESS', data: [tag('b')] },
      { type: 'SUBJECTS_RECEIVED', subjects: [subject('b'), subject('a')] },
    ],
    before,
  );
  expect(again).toBe(before);
  expect(play([{ type: 'SUBJECTS_RECEIVED', subjects: [subject('b')] }], before).subjects).toEqual({ b: subject('b') });
});
