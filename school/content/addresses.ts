import type { Book, BookChapter } from './books';

/** Where the files of a chapter lie, each also apart from its archive. */
export const chapterAddress = (book: Pick<Book, 'id'>, { chapter }: Pick<BookChapter, 'chapter'>): string =>
  `school://cdn/collections/${book.id}/learning-objects/${chapter.id}`;

/** A record of a chapter for whoever has no archive: with addresses in place of references to its files. */
export const withAddresses = <T>(book: Pick<Book, 'id'>, found: Pick<BookChapter, 'chapter'>, record: T): T =>
  JSON.parse(JSON.stringify(record).replaceAll('bundle://', `${chapterAddress(book, found)}/`));
