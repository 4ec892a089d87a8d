import { divideParagraphs } from './divideParagraphs';

const letters = (count: number) => ({ content: `<p class="x">${'a'.repeat(count)}</p>`, highlights: [] });

test.each([
  ['text beyond the budget goes under the picture', [100, 100, 100], '', 200, 600, 1],
  ['text that is lower than the picture stays', [100, 100, 100], '', 200, 150, 3],
  ['a paragraph stays while its middle fits', [100, 30, 170], '', 200, 600, 2],
  ['a caption makes room', [100, 40, 160], 'a'.repeat(60), 200, 600, 2],
  ['the same without the caption', [100, 46, 154], '', 200, 600, 1],
  ['the only paragraph stays, however long', [900], '', 200, 600, 1],
  ['nothing to divide', [], '', 200, 600, 0],
])('%s', (_, lengths, subtitle, pictureHeight, textHeight, count) => {
  const natural = { width: 600, height: pictureHeight * 2 };
  const column = { width: 300, height: textHeight };
  expect(divideParagraphs(lengths.map(letters), { subtitle }, natural, column)).toBe(count);
});
