import { alignSelectedNote, placeSideNotes } from './placeSideNotes';

const notes = placeSideNotes([
  { key: 'a', anchorY: 100, height: 50 },
  { key: 'b', anchorY: 120, height: 60 },
  { key: 'c', anchorY: 400, height: 40 },
]);

test.each([
  [null, [100, 150, 400]],
  ['a', [100, 150, 400]],
  ['b', [70, 120, 400]],
  ['c', [100, 150, 400]],
  ['gone', [100, 150, 400]],
])('with note %s selected they stand at %j', (key, places) => {
  expect(alignSelectedNote(notes, key).map(({ y }) => y)).toEqual(places);
});

test('notes never overlap, and the selected one is level with its text', () => {
  let seed = 7;
  const random = (limit: number) => {
    seed = (seed * 48271) % 2147483647;
    return seed % limit;
  };
  for (let run = 0; run < 300; run += 1) {
    // The texts lie so close together that most notes would overlap.
    const anchors = Array.from({ length: 6 }, () => random(500)).sort((a, b) => a - b);
    const placed = placeSideNotes(
      anchors.map((anchorY, index) => ({ key: `${index}`, anchorY, height: 20 + random(120) })),
    );
    const selected = `${random(6)}`;
    const aligned = alignSelectedNote(placed, selected);
    expect(
      aligned.every(
        ({ y }, index) => index === 0 || y >= (aligned[index - 1]?.y ?? 0) + (aligned[index - 1]?.height ?? 0),
      ),
    ).toBe(true);
    const note = aligned.find(({ key }) => key === selected);
    expect(note?.y).toBe(note?.anchorY);
  }
});
