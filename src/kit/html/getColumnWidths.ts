import { zip } from 'es-toolkit';
import type { Block } from './layOutHtml';

/** The width of a letter, in parts of its font size. */
const letter = 0.65;
const capital = 0.8;

const measureWord = (word: string) => {
  const capitals = word.match(/\p{Lu}/gu)?.length ?? 0;
  return capitals * capital + (word.length - capitals) * letter;
};

const findLongest = (blocks: Block[]): number =>
  Math.max(
    0,
    ...blocks.map((block) => {
      if (block.kind === 'list') return findLongest(block.items.flat());
      if (block.kind !== 'paragraph') return 0;
      const text = block.inlines.map((inline) => (inline.kind === 'text' ? inline.text : ' ')).join('');
      return Math.max(...text.split(/\s+/).map(measureWord)) * (block.text.fontSize ?? 14);
    }),
  );

/** The width that each column needs for its longest word, in whichever row. */
export const getColumnWidths = (rows: Block[][][]): number[] =>
  zip(...rows.map((cells) => cells.map(findLongest))).map((lengths) => Math.max(...lengths.map((one) => one ?? 0)));
