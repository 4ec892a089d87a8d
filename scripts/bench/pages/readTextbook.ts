import { newDevice, openSchool } from '../../../journeys/support';
import { readBooks } from '../../../school/content/books';
import type { Compare } from './textbook';

declare global {
  interface Window {
    compare: Compare;
  }
}

/** Prints the ms for the texts of all sample books: as plain HTML, in the app, and there with a mark on each. */
async function readTextbook(folder = '') {
  const cells = readBooks()
    .flatMap(({ chapters }) => chapters.flatMap(({ chapter }) => chapter.cards))
    .flatMap(({ boxes }) => boxes.flatMap((box) => box.cells))
    .filter(({ type }) => /^(Text|.*List)Cell$/.test(type));
  const html = cells
    .flatMap(({ content, items }) => [content, items].flat())
    .flatMap((text) => (typeof text === 'string' ? text.split(/(?<=<\/p>)/) : []))
    .map((text) => text.replace(/^<p>|<\/p>$/g, ''));
  const school = await openSchool(folder);
  const { page, close } = await newDevice();
  await page.goto(school.address);
  await page.waitForFunction(() => window.compare);
  const times = await page.evaluate(([sent, texts]) => window.compare(sent, texts), [cells, html] as const);
  await close();
  await school.close();
  return times;
}

readTextbook(process.argv[2]).then((times) => console.log(JSON.stringify(times)));
