import { browser } from '../browser.mjs';
import { run } from '../run.mjs';
import { buildPage } from './buildPage.mjs';

/** The text of all sample books as one page, beside the same text as plain HTML; all boxes, beside their cells. */
export async function readTextbook() {
  const folder = await buildPage('textbook', ['src']);
  const args = ['--import', 'tsx', 'scripts/bench/pages/readTextbook.ts', folder];
  const { ok, output } = await run(process.execPath, args, { quiet: true, env: { CHROMIUM_PATH: await browser() } });
  if (!ok) throw new Error(output);
  const { plain, drawn, marked, framed, bare } = JSON.parse(output.trim().split('\n').at(-1));
  return [
    { name: "a textbook's text against plain HTML", measured: drawn, beside: plain, limit: 4 },
    { name: 'the same with a mark on each paragraph', measured: marked, beside: plain, limit: 4 },
    { name: 'every kind of box against its cells alone', measured: framed, beside: bare, limit: 2 },
  ];
}
