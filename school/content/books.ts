import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import { extname, join } from 'node:path';

import { schoolYears } from '../constants';
import type { Chapter, Exercise } from '../wire/chapters';
import { type ChapterSource, readChapter } from './chapterFile';
import { documentAddress } from './documents';
import { hexId, versionOf } from './ids';
import { Mistake } from './mistake';
import { drawPng } from './pictures';
import { type Row, readTables, sampleFolder } from './tables';

/** Twice the width of the text column, for sharp screens. */
const pictureWidth = 1460;
/** Covers stand small in lists, many at a time. */
const coverWidth = 810;
/** Drawings this narrow are signs between words. */
const signWidth = 48;

export type BookChapter = {
  name: string;
  /** Printed on paper, for finding the chapter. */
  code: string;
  /** The school years that the authors suggest it for. */
  yearIds: string[];
  chapter: Chapter;
  /** All exercises of the chapter by the name that its text gives them. */
  exercises: ReadonlyMap<string, Exercise>;
  file(name: string): Uint8Array | null;
  /** Earlier versions, which the authors have replaced while the school runs. */
  earlier: Chapter[];
};

type Credit = { id: string; collection_id: string; display_name: string; link: string };
export type Skill = { id: string; code: string; text: string };

export type Book = {
  id: string;
  name: string;
  title: string;
  subject: string;
  chapters: BookChapter[];
  credits: Credit[];
  /** The address of a document that says what the book teaches in the final years. */
  program: string | null;
  /** Its chapters teach teachers. */
  isForTeachers: boolean;
};

const readBookChapter = (
  folder: string,
  book: Pick<ChapterSource, 'collectionId' | 'creditIds' | 'skills' | 'subject'>,
  line: Row,
): BookChapter => {
  const name = line.text('chapter');
  const path = join(sampleFolder, folder);
  const sources = readdirSync(path).sort();
  const updated = new Date(Math.max(...sources.map((source) => statSync(join(path, source)).mtimeMs)));
  const updatedAt = `${updated.toISOString().slice(0, 19)}Z`;
  const contents = new Map(sources.map((source) => [source, readFileSync(join(path, source))]));
  const builtName = (source: string) => source.replace(/\.svg$/, '.png');

  const used = new Set<string>();
  const { chapter, exercises } = readChapter({
    place: `school/sample/${folder}/chapter.txt`,
    text: String(contents.get('chapter.txt')),
    id: hexId('chapter', name),
    versionId: hexId('version', ...[...contents].flatMap(([source, content]) => [source, versionOf(content)])),
    ...book,
    updatedAt,
    file: (source) => {
      if (!contents.has(source)) return null;
      used.add(source);
      return `bundle://static/${builtName(source)}`;
    },
    draw: (svg) => {
      const source = `${versionOf(svg)}.svg`;
      contents.set(source, Buffer.from(svg));
      used.add(source);
      return `bundle://static/${builtName(source)}`;
    },
  });
  const unused = sources.find((source) => source !== 'chapter.txt' && !used.has(source));
  if (unused) throw new Mistake(`school/sample/${folder}/${unused}`, 'no page shows this file');

  const file = (built: string): Uint8Array | null => {
    const source = [...contents.keys()].find((one) => builtName(one) === built);
    const content = source && contents.get(source);
    if (!content) return null;
    if (extname(source) !== '.svg') return content;
    const isSign = String(content).includes(`viewBox="0 0 ${signWidth} `);
    const width = isSign ? signWidth : chapter.thumbnail?.endsWith(`/${built}`) ? coverWidth : pictureWidth;
    return drawPng(String(content), width, `school/sample/${folder}/${source}`);
  };

  const yearIds = line.findAll('years', schoolYears).map((year) => year.id);
  return { name, code: line.text('code'), yearIds, chapter, exercises, file, earlier: [] };
};

/** The skills of the national curriculum that the chapters name. */
export const readSkills = (): Skill[] =>
  readTables('books/books.md')
    .table('skills', 'code')
    .map((row) => ({ id: hexId('skill', row.text('code')), code: row.text('code'), text: row.text('text') }));

/** All books of the sample school, checked. */
export const readBooks = (): Book[] => {
  const skills = new Map(readSkills().map((skill) => [skill.code, skill]));
  return readTables('books/books.md')
    .table('books', 'book')
    .map((row) => {
      const name = row.text('book');
      const subject = row.text('subject');
      const id = row.optional('id') ?? hexId('book', name);
      const { table } = readTables(`books/${name}/book.md`);
      const credits = table('credits').map((line) => ({
        id: hexId('credit', name, line.text('credit')),
        collection_id: id,
        display_name: line.text('credit'),
        link: line.text('link'),
      }));
      const facts = {
        collectionId: id,
        subject,
        creditIds: credits.map((credit) => credit.id),
        skills,
      };
      const chapters = table('chapters', 'chapter').map((line) => {
        const folder = `books/${name}/${line.text('chapter')}`;
        if (!existsSync(join(sampleFolder, folder, 'chapter.txt'))) line.fail(`there is no ${folder}/chapter.txt`);
        return readBookChapter(folder, facts, line);
      });
      const program = row.optional('program');
      return {
        id,
        name,
        title: row.text('title'),
        subject,
        chapters,
        credits,
        program: program && documentAddress(program, row.place),
        isForTeachers: row.flag('for teachers'),
      };
    });
};

/** Codes that are printed in books, each with its chapter's id. Some of these chapters are no longer published. */
export const readChapterCodes = (books: Book[]): Record<string, string> => ({
  ...Object.fromEntries(books.flatMap((book) => book.chapters.map(({ code, chapter }) => [code, chapter.id]))),
  ...Object.fromEntries(
    readTables('books/books.md')
      .table('old codes', 'code')
      .map((row) => [row.text('code'), hexId('chapter', row.text('chapter'))]),
  ),
});

/** Every exercise of the books by its id. */
export const exercisesById = (books: Book[]): ReadonlyMap<string, Exercise> =>
  new Map(
    books
      .flatMap((book) => book.chapters)
      .flatMap((chapter) => [...chapter.exercises.values()])
      .map((exercise) => [exercise.exercise_id, exercise]),
  );
