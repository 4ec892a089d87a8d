import { buildPage } from './buildPage.mjs';
import { readFigures } from './readFigures.mjs';

/** The text of all sample books as one page, beside the same text as plain HTML; all boxes, beside their cells. */
export async function readTextbook() {
  const folder = await buildPage('textbook', ['src']);
  const { plain, drawn, marked, framed, bare } = await readFigures('scripts/bench/pages/readTextbook.ts', folder);
  return [
    { name: "a textbook's text against plain HTML", measured: drawn, beside: plain, limit: 4 },
    { name: 'the same with a mark on each paragraph', measured: marked, beside: plain, limit: 4 },
    { name: 'every kind of box against its cells alone', measured: framed, beside: bare, limit: 2 },
  ];
}
