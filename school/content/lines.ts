/*
 * Cuts the text of a sample file into lines that remember their place, and groups these into
 * blocks or reads them as fields and numbers. The place travels with each line, so that a Mistake
 * found much later can still point to it.
 */
import { Mistake } from './mistake';

export type Line = { text: string; place: string };

/**
 * `lines` keeps inner fences uncut, with their ":::" lines, so a reader can pass them to
 * `toBlocks` again.
 */
export type Fence = { kind: 'fence'; name: string; argument: string; place: string; lines: Line[] };
/** A run of lines that belong together: those of a fence, or those between blank lines. */
export type Block = Fence | { kind: 'text'; lines: [Line, ...Line[]] };

export const toLines = (text: string, file: string): Line[] =>
  text.split('\n').map((line, index) => ({ text: line.trimEnd(), place: `${file}:${index + 1}` }));

/** Cuts lines at blank ones and at fences, `::: name argument` to `:::`, which may hold others. */
export const toBlocks = (lines: Line[]): Block[] => {
  const blocks: Block[] = [];
  let open: Block | undefined;
  let depth = 0;
  for (const line of lines) {
    const fence = /^:::\s*(\S*)\s*(.*)$/.exec(line.text);
    // For "::: a", "::: b", ":::", ":::" the depth runs 1, 2, 1, 0: only the first opens a block
    // and only the last ends it.
    if (fence) depth += fence[1] ? 1 : -1;
    if (depth < 0) throw new Mistake(line.place, '":::" closes nothing');
    if (fence?.[1] && depth === 1) {
      open = { kind: 'fence', name: fence[1], argument: fence[2] ?? '', place: line.place, lines: [] };
      blocks.push(open);
    } else if (fence && depth === 0) open = undefined;
    else if (open && depth > 0) open.lines.push(line);
    else if (!line.text) open = undefined;
    else if (open) open.lines.push(line);
    else {
      open = { kind: 'text', lines: [line] };
      blocks.push(open);
    }
  }
  if (depth > 0 && open?.kind === 'fence') throw new Mistake(open.place, `"::: ${open.name}" is never closed`);
  return blocks;
};

/** Lines of the form `name: text`. */
export const readFields = (lines: Line[]): [name: string, text: string][] =>
  lines
    .filter((line) => line.text)
    .map(({ text, place }) => {
      // Only the first colon divides: "start: 10:30" gives "start" and "10:30".
      const at = text.indexOf(':');
      if (at < 0) throw new Mistake(place, 'expected "name: text"');
      return [text.slice(0, at).trim(), text.slice(at + 1).trim()];
    });

export const toNumber = (text: string | undefined, place: string): number => {
  // Empty text becomes undefined and so NaN, because `Number('')` would pass as 0.
  const number = Number(text || undefined);
  if (Number.isNaN(number)) throw new Mistake(place, `expected a number, not "${text ?? ''}"`);
  return number;
};
