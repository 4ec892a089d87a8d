/*
 * Turns through the pages of all books and compares the text on the screen with the books' own
 * data, for students and for teachers. `findTexts` works out from a card what a reader must and
 * must not see, `readPage` reads the page in view and turns to the next, and `findFaults` sets the
 * two side by side. This relies on the pages coming in the same order as `cards`. Two further
 * tests cover the notes beside a page and the marks on a paragraph.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { decodeHTML } from 'entities';
import type { Locator, Page } from 'playwright-core';
import { readBooks } from '../school/content/books';
import type { Box, Card, Cell } from '../school/wire/chapters';
import { findUnreadable } from './findUnreadable';
import { openKit } from './kitPage';
import { findUnheard } from './reach';
import { phone, tablet } from './support';
import { atRest, hold, pass } from './touch';

const readers = { student: 'lia', teacher: 'caio' };
type Reader = keyof typeof readers;

/**
 * One match is enough to hide a text from students: a listed box hides all of its cells, a listed
 * cell hides itself in any box.
 */
const forTeachers = { boxes: ['teacher_tip', 'extra_activity'], cells: ['TeacherTipCell'] };
/**
 * The cell types whose paragraphs are compared, such as `H2HeaderCell` or `BulletListCell`. A cell
 * of another type yields no paragraphs, so a new type of text has to be added here to be checked.
 */
const drawn =
  /^(Text|BaseText|Title|Poetry|Quote|BibliographicReference|TeacherTip|H[234]Header|(Bullet|Arrow|Numeric)List)Cell$/;

/** A text without any of its blanks. */
const squeeze = (text: string) => text.replace(/\s/g, '');

/** The paragraphs of a page for one kind of reader, and those that they must not see. */
function findTexts({ boxes }: Card, reader: Reader) {
  // Splits the HTML at each closing paragraph tag, and drops what is empty. Tags go before
  // entities are decoded; the other way round, an escaped "<" in the text could be taken for the
  // start of a tag. A paragraph "A &amp; b" ends up as "A&b".
  const textsOf = ({ type, content, items }: Cell) =>
    (drawn.test(type) ? [content, items].flat() : [])
      .flatMap((html) => (typeof html === 'string' ? html.split(/<\/p>/) : []))
      .map((html) => squeeze(decodeHTML(html.replace(/<[^>]*>/g, ''))))
      .filter(Boolean);
  const isHidden = (box: Box, cell: Cell) =>
    reader === 'student' && (forTeachers.boxes.includes(box.type) || forTeachers.cells.includes(cell.type));
  const cells = boxes.flatMap((box) =>
    box.cells.map((cell) => ({ texts: textsOf(cell), hidden: isHidden(box, cell) })),
  );
  const pick = (hidden: boolean) => cells.filter((cell) => cell.hidden === hidden).flatMap(({ texts }) => texts);
  return { seen: pick(false), hidden: pick(true) };
}

const look = async (page: Page) => ({
  place: await page.getByTestId('place').textContent(),
  text: (await page.getByTestId('page').textContent()) ?? '',
  unreadable: await page.getByTestId('page').evaluate(findUnreadable),
  unheard: await page.getByTestId('page').evaluate(findUnheard),
});

async function readPage(page: Page) {
  // Looks again up to 20 times, 50 ms apart, so for about a second. What is still unreadable then
  // is returned and counts as a fault.
  let seen = await look(page);
  // The page may still be measuring sizes: until then some texts can't be read.
  for (let left = 20; left > 0 && seen.unreadable.length > 0; left -= 1) {
    await pass(page, 50);
    seen = await look(page);
  }
  // Turns the page after reading it, so each call starts on the page that the call before has
  // opened.
  await page.keyboard.press('ArrowRight');
  return seen;
}

/**
 * The pieces are one more than the matches: "abab" split by "ab" gives three pieces, hence 2.
 */
const countIn = (text: string, part: string) => text.split(part).length - 1;

/** The paragraphs that are missing, repeated or out of order, and those that this reader must not see. */
function findFaults(text: string, { seen, hidden }: ReturnType<typeof findTexts>) {
  const page = squeeze(text);
  // Squeezed paragraphs contain no line break, so with one between them no match can run from one
  // paragraph into the next.
  const whole = seen.join('\n');
  let from = 0;
  // Each search starts behind the last match, which is how a wrong order shows. If the page reads
  // "onetwo" and "two" is expected first, it is found at 3 and `from` becomes 6; "one" is then not
  // found from there, and is reported.
  const faults = seen.filter((paragraph) => {
    const at = page.indexOf(paragraph, from);
    from = Math.max(from, at + paragraph.length);
    // Repeats are checked for paragraphs of more than 40 characters. Short ones, a single word for
    // instance, may well occur inside other text, so for them being found in order is enough.
    return at < 0 || (paragraph.length > 40 && countIn(page, paragraph) !== countIn(whole, paragraph));
  });
  return [...faults, ...hidden.filter((paragraph) => page.includes(paragraph))];
}

const cards = readBooks().flatMap(({ chapters }) => chapters.flatMap(({ chapter }) => chapter.cards));

for (const [os, reader, screen, scale] of [
  ['android', 'student', { width: 360, height: 800 }, 2],
  ['ios', 'teacher', { width: 360, height: 800 }, 2],
  ['android', 'teacher', tablet, 0],
  // On its side it has room for texts beside their pictures.
  ['ios', 'student', { width: tablet.height, height: tablet.width }, 0],
] as const) {
  test(`a ${reader} reads every word of the books on ${os}, ${screen.width} wide`, async () => {
    const page = await openKit({ kit: 'books', as: readers[reader], os, scale });
    await page.setViewportSize(screen);
    await page.getByTestId('page').waitFor();
    // Collects the faults of all pages and fails once at the end, so one run names each page that
    // needs work.
    const faults: unknown[] = [];
    for (const [index, card] of cards.entries()) {
      const { place, text, unreadable, unheard } = await readPage(page);
      // Proves that one key press turned exactly one page. After a lost or doubled turn, the text
      // would be compared with the wrong card.
      assert.equal(place, `${index + 1} de ${cards.length}`);
      const found = [...findFaults(text, findTexts(card, reader)), ...unreadable, ...unheard];
      if (found.length > 0) faults.push({ place, title: card.title, found });
    }
    assert.deepEqual(faults, []);
    // Errors that the app reported to the device while the pages were turned fail the test too,
    // even if every text was right.
    const reports = await page.evaluate(() => window.device.told.filter(({ call }) => call === 'exception'));
    assert.deepEqual(reports, []);
  });
}

test('notes stand beside a wide page, none over another, and the selected one level with its text', async () => {
  const page = await openKit({ kit: 'books', as: readers.student });
  await page.setViewportSize({ width: 1366, height: 1024 });
  await page.getByText('Próxima').waitFor();
  // The position in `cards` is also the number of presses, since the book opens on its first page:
  // a card at index 3 takes three.
  const asked = cards.findIndex((card) => JSON.stringify(card).includes('cartas, jornais'));
  for (let left = asked; left > 0; left -= 1) await page.keyboard.press('ArrowRight');

  const notes = page.getByTestId('comment-balloon');
  const texts = ['cartas, jornais', 'roupas, ferramentas', 'pinturas, mapas'].map((text) => page.getByText(text));
  // Without a box the result is NaN, and any comparison with NaN is false, so a missing note or
  // text fails the check below.
  const topOf = async (one: Locator) => (await one.boundingBox())?.y ?? Number.NaN;
  // Marks the texts from top to bottom and waits for one more note each time, so that note and
  // text share an index later on.
  for (const [index, text] of texts.entries()) {
    await hold(text);
    await notes.nth(index).waitFor();
    await pass(page, 600); // the page goes to the text, and the notes to their places
  }
  for (const [index, text] of texts.entries()) {
    await text.tap();
    await pass(page, 600);
    // The three boxes are read together at rest, because selecting a text can move the other notes
    // as well.
    const boxes = await atRest(page, () => Promise.all([0, 1, 2].map((one) => notes.nth(one).boundingBox())));
    const [first, second, third] = boxes.map((box) => ({
      top: box?.y ?? 0,
      bottom: (box?.y ?? 0) + (box?.height ?? 0),
    }));
    assert.ok(first && second && third && first.bottom <= second.top && second.bottom <= third.top);
    // Level means that the tops of note and text lie less than 12 pixels apart.
    assert.ok(Math.abs((await topOf(notes.nth(index))) - (await topOf(text))) < 12, `note ${index + 1}`);
  }
  // At this width the notes must leave the document, not merely be hidden.
  await page.setViewportSize({ width: 1130, height: 1024 });
  await notes.first().waitFor({ state: 'detached' });
});

for (const os of ['android', 'ios'] as const) {
  test(`a held paragraph asks for a mark, and a press on it for its editor, as ${os}`, async () => {
    const page = await openKit({ kit: 'books', as: readers.student, os });
    await page.setViewportSize(phone);
    const text = page.getByText('De onde veio essa água?');
    await text.waitFor();
    await page.evaluate(async () => void (await document.fonts.ready)); // the text moves when its font comes
    await hold(text);
    await page.getByText(/pediu um destaque novo/).waitFor();
    await pass(page, 600);
    await text.tap();
    // Both parts must stand in one message in this order: the mark asked for by holding, then the
    // editor asked for by the tap.
    await page.getByText(/pediu um destaque novo, .*o editor/).waitFor();
  });
}
