/*
 * Lays out the rows of a table as one SVG drawing of fixed width. Column widths are estimated from
 * the letters, the cells are wrapped to fit them, and the rows are stacked downwards, each as high
 * as its fullest cell. The first row is the head and also sets the number of columns.
 */
import { sortBy, sum } from 'es-toolkit';

import { escapeText } from './inline';

const width = 480;
const fontSize = 17;
const lineHeight = 23;
const padding = 11;

/** About how wide Lato draws a text. */
const widthOf = (text: string): number =>
  fontSize *
  sum(
    [...text].map((letter) => {
      if (/[fijlrtI.,;:()'"!\s-]/.test(letter)) return 0.3;
      // Must come before the test for capitals, which would take M and W as well.
      if (/[mwMW]/.test(letter)) return 0.85;
      return /[A-ZÀ-Ý]/.test(letter) ? 0.66 : 0.54;
    }),
  );

const wrap = (text: string, most: number): string[] => {
  const lines: string[] = [];
  for (const word of text.split(' ')) {
    const longer = `${lines.at(-1)} ${word}`;
    // A word wider than the column still gets a line of its own, uncut. Empty text gives one empty
    // line.
    if (lines.length && widthOf(longer) <= most) lines[lines.length - 1] = longer;
    else lines.push(word);
  }
  return lines;
};

/** Room to spare is shared by all columns; when it is short, those that need little get it first. */
const columnWidths = (rows: string[][]): number[] => {
  const needs = (rows[0] ?? []).map((_, at) => Math.max(...rows.map((row) => widthOf(row[at] ?? ''))) + 2 * padding);
  const spare = Math.max(0, width - sum(needs)) / needs.length;
  const widths = [...needs];
  let left = width;
  sortBy([...needs.entries()], [([, need]) => need]).forEach(([at, need], done) => {
    // Needs of 100, 300 and 400 exceed 480, so nothing is spare: the first gets its 100, and the
    // others share the remaining 380 as 190 each.
    widths[at] = Math.min(need + spare, left / (needs.length - done));
    left -= widths[at] ?? 0;
  });
  return widths;
};

/** Phones show the cells of a table in a page as running text, so tables become drawings. */
export const tablePicture = (rows: string[][]): string => {
  const widths = columnWidths(rows);
  const parts: string[] = [];
  let top = 0;
  rows.forEach((row, rowAt) => {
    const cells = row.map((text, at) => wrap(text, (widths[at] ?? 0) - 2 * padding));
    // One line makes a row 41 high, two make it 64.
    const height = Math.max(...cells.map((lines) => lines.length)) * lineHeight + 2 * padding - 4;
    const isHead = rowAt === 0;
    parts.push(
      `<rect y="${top}" width="${width}" height="${height}" fill="${isHead ? '#24485E' : rowAt % 2 ? '#FFFFFF' : '#EEF5FA'}"/>`,
    );
    let x = padding;
    cells.forEach((lines, at) => {
      const style = isHead ? 'fill="#FFFFFF" font-weight="700"' : at ? '' : 'font-weight="700"';
      lines.forEach((line, lineAt) => {
        // SVG places text by its baseline, hence the 15 below the padding.
        const y = top + padding + 15 + lineAt * lineHeight;
        parts.push(`<text x="${x.toFixed(1)}" y="${y}" ${style}>${escapeText(line)}</text>`);
      });
      x += widths[at] ?? 0;
    });
    top += height;
  });
  // The margin of 1 on each side keeps the outer half of the border from being cut off.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="-1 -1 ${width + 2} ${top + 2}" font-family="Lato" font-size="${fontSize}" fill="#24485E">
<clipPath id="edge"><rect width="${width}" height="${top}" rx="10"/></clipPath>
<g clip-path="url(#edge)">${parts.join('')}</g>
<rect width="${width}" height="${top}" rx="10" fill="none" stroke="#C9D9E4" stroke-width="1.5"/>
</svg>`;
};
