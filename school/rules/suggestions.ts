import { segments } from '../constants';
import type { Book } from '../content/books';
import { hexId } from '../content/ids';
import type { SyllabusSuggestion } from '../wire/syllabi';

export const suggestionId = ({ name }: Pick<Book, 'name'>): string => hexId('suggestion', name);

/** What a book's authors propose for each school year. Chapters without a year are extras. */
export const suggestionOf = (book: Book): SyllabusSuggestion => {
  const years = new Set(book.chapters.flatMap((chapter) => chapter.yearIds));
  return {
    id: suggestionId(book),
    display_name: book.title,
    collection_id: book.id,
    subject_id: hexId('subject', book.subject),
    chapter_durations_by_school_year_id: Object.fromEntries(
      [...years].map((year) => [
        year,
        book.chapters
          .filter(({ yearIds, chapter }) => yearIds.includes(year) && chapter.published)
          .map(({ chapter }) => ({ chapter_id: chapter.id, duration: chapter.duration })),
      ]),
    ),
    program_content_url_by_segment_id: book.program ? { [segments.final.id]: book.program } : {},
  };
};
