import { sumBy } from 'es-toolkit';

import { drawPng } from './pictures';

const fontSize = 17;
/** About how wide the serif of the books draws a text. */
const widthOf = (text: string, size = fontSize): number => text.replace(/&\w+;/g, '<').length * 0.57 * size;
/** How many pixels of the picture stand for one of the page. */
const sharpness = 4;

type Piece = { width: number; above: number; below: number; draw(left: number): string };

const letters = (text: string, left: number, y: number, size = fontSize): string => {
  const style = /^[a-z]²?$/i.test(text) ? ' font-style="italic"' : '';
  return `<text x="${(left + widthOf(text, size) / 2).toFixed(1)}" y="${y}" font-size="${size}"${style}>${text}</text>`;
};

const line = (path: string): string => `<path d="${path}" fill="none" stroke="#333333" stroke-width="1.2"/>`;

/** One word of a formula: "3/4", "√225" or anything else as it is. */
const readPiece = (word: string): Piece => {
  const [, over, under] = /^(.+)\/(.+)$/.exec(word) ?? [];
  if (over && under) {
    const width = Math.max(widthOf(over), widthOf(under)) + 4;
    return {
      width,
      above: 24,
      below: 14,
      draw: (left) =>
        letters(over, left + (width - widthOf(over)) / 2, -9) +
        line(`M${left} -5 h${width}`) +
        letters(under, left + (width - widthOf(under)) / 2, 11),
    };
  }
  const [, rooted] = /^√(.+)$/.exec(word) ?? [];
  if (rooted) {
    const width = widthOf(rooted) + 14;
    return {
      width,
      above: 18,
      below: 5,
      draw: (left) => line(`M${left} -6 l3 -2 l4 10 l5 -18 h${width - 12}`) + letters(rooted, left + 13, 0),
    };
  }
  return { width: widthOf(word), above: 15, below: 5, draw: (left) => letters(word, left, 0) };
};

/** A formula as a picture inside its sentence, with its size on the page, the way authors' tools export it. */
export const formulaHtml = (formula: string): string => {
  const pieces = formula.split(' ').map(readPiece);
  const gap = 5;
  const width = Math.ceil(sumBy(pieces, (piece) => piece.width) + gap * (pieces.length - 1)) + 2;
  const above = Math.max(...pieces.map((piece) => piece.above));
  const height = above + Math.max(...pieces.map((piece) => piece.below));
  let left = 1;
  const drawn = pieces.map((piece) => {
    const at = left;
    left += piece.width + gap;
    return piece.draw(at);
  });
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 ${-above} ${width} ${height}" font-family="Droid Serif" fill="#333333" text-anchor="middle">${drawn.join('')}</svg>`;
  const png = Buffer.from(drawPng(svg, width * sharpness, formula)).toString('base64');
  return `<img src="data:image/png;base64,${png}" style="width: ${width}px; height: ${height}px" data-vantel-katex="true" alt="${formula}"/>`;
};
