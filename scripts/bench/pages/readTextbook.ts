import { newDevice, openSchool } from '../../../journeys/support';
import { readBooks } from '../../../school/content/books';
import type { TextbookPage } from './textbook';

declare global {
  interface Window extends TextbookPage {}
}

const few = [
  { id: '1', type: 'TextCell', content: '<p>A água dos rios chega ao mar, o sol a aquece, e ela sobe como vapor.</p>' },
  { id: '2', type: 'BulletListCell', items: ['<p>Oceanos</p>', '<p>Rios, lagos e lençóis freáticos</p>'] },
  { id: '3', type: 'TextCell', content: '<p>Lá no alto esfria, e cai de novo.</p>' },
];

/**
 * Prints the ms for the texts of all sample books: as plain HTML, in the app, and there with a mark on each. Then those
 * for every kind of box, and for what lies in them alone.
 */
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
  const boxes = await page.evaluate((sent) => window.compareBoxes(sent), few);
  await close();
  await school.close();
  return { ...times, ...boxes };
}

readTextbook(process.argv[2]).then((times) => console.log(JSON.stringify(times)));
