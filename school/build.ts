import { readdirSync, readFileSync } from 'node:fs';
import { extname, join } from 'node:path';

import { type Book, readBooks } from './content/books';
import { boxTypes, cardTypes } from './content/boxTypes';
import { filesOf } from './content/bundles';
import { Mistake } from './content/mistake';
import { drawPortrait } from './content/portrait';
import { samplePicture, samplePictures } from './content/samplePictures';
import { sampleFolder } from './content/tables';
import { createSampleState } from './state/sampleState';
import type { Cell } from './wire/chapters';

const cellTypes = `ArrowListCell BaseTextCell BibliographicReferenceCell BulletListCell DividerCell ExerciseCell
  ExternalLinkCell GalleryCell GlossaryCell H1HeaderCell H2HeaderCell H3HeaderCell H4HeaderCell HTMLCell ImageCell
  NumericListCell PoetryCell QuoteCell TeacherTipCell TextCell TitleCell VideoCell`.split(/\s+/);
const questionTypes = ['MultipleChoice', 'Essay', 'Drawing'];

/** Every kind of content that devices can show. The books use each of them, so that screens can be tried. */
const allTypes = [...cardTypes, ...boxTypes, ...cellTypes, ...questionTypes];

/** Where each type stands: its name, then the chapters that use it. */
const placesByType = (books: Book[]): Map<string, string[]> => {
  const places = new Map(allTypes.map((type): [string, string[]] => [type, []]));
  for (const { name, chapter, exercises } of books.flatMap((book) => book.chapters)) {
    const boxes = chapter.cards.flatMap((card) => card.boxes);
    const cells: Cell[] = boxes.flatMap((box) => box.cells);
    const questions = [...exercises.values()].flatMap((exercise) => exercise.questions);
    for (const type of new Set([...chapter.cards, ...boxes, ...cells, ...questions].map((one) => one.type))) {
      if (type) places.get(type)?.push(name);
    }
  }
  return places;
};

/** Checks the sample school and draws its pictures, which the service then finds in `build/`. */
export const buildSchool = (): Map<string, string[]> => {
  const books = readBooks();
  const { state } = createSampleState(new Date(), books);
  const places = placesByType(books);
  const missing = [...places].filter(([, chapters]) => !chapters.length).map(([type]) => type);
  if (missing.length) throw new Mistake('school/sample/books', `no chapter uses ${missing.join(', ')}`);
  for (const { chapter, file } of books.flatMap((book) => book.chapters)) filesOf(chapter).forEach(file);
  samplePictures().forEach(samplePicture);
  for (const { username, look } of state.users) if (look) drawPortrait(username, look);
  return places;
};

const readKeys = `comment content definition description display_name instruction instructions items subtitle text
  text_answer title word`.split(/\s+/);

/** All that people read in the school, one text a line, for a spelling checker. */
const textsIn = (value: unknown, key = ''): string[] => {
  if (typeof value === 'string') return readKeys.includes(key) ? [value.replace(/<[^>]+>/g, ' ')] : [];
  if (Array.isArray(value)) return value.flatMap((item) => textsIn(item, key));
  return Object.entries(Object(value)).flatMap(([name, item]) => textsIn(item, name));
};

/** What is written in drawings and tables, which reach a device as pictures. */
const drawnTexts = (): string[] =>
  readdirSync(sampleFolder, { recursive: true, encoding: 'utf8' }).flatMap((file) => {
    const drawn = { '.svg': />([^<>]*\p{L}[^<>]*)</gu, '.txt': /^\|(.*\p{L}.*)\|$/gmu }[extname(file)];
    return drawn
      ? [...readFileSync(join(sampleFolder, file), 'utf8').matchAll(drawn)].map(([, text = '']) => text)
      : [];
  });

if (require.main === module) {
  try {
    const places = buildSchool();
    if (process.argv.includes('--texts')) {
      const books = readBooks();
      const chapters = books.flatMap((book) => book.chapters.map(({ chapter }) => chapter));
      const texts = textsIn([chapters, createSampleState(new Date(), books).state]);
      console.log([...new Set([...texts, ...drawnTexts()])].join('\n'));
    }
    if (process.argv.includes('--types')) {
      for (const [type, chapters] of places) console.log(`${type.padEnd(36)} ${chapters.join(', ')}`);
    }
  } catch (error) {
    if (!(error instanceof Mistake)) throw error;
    console.error(error.message);
    process.exitCode = 1;
  }
}
