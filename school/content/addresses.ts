import type { Book, BookChapter } from './books';

/** The folder of a chapter on the delivery network. It has the archive, and each file of the archive by itself. */
export const chapterAddress = (book: Pick<Book, 'id'>, { chapter }: Pick<BookChapter, 'chapter'>): string =>
  `school://cdn/collections/${book.id}/learning-objects/${chapter.id}`;

/** A record of a chapter for devices without its archive: full addresses replace the references to files in it. */
export const withAddresses = <T>(book: Pick<Book, 'id'>, found: Pick<BookChapter, 'chapter'>, record: T): T =>
  JSON.parse(JSON.stringify(record).replaceAll('bundle://', `${chapterAddress(book, found)}/`));
