import type { ChapterRatingData, PreviouslyStudiedChapter } from '@/model/records/studentGroup';
import { expected, fields, number, optional, text } from './readers';

export const chapterRatingAdapter = {
  fromRemote(json: unknown): ChapterRatingData {
    const read = fields(json);
    return {
      chapterId: read('chapter_id', text),
      collectionId: read('collection_id', expected(text)),
      comment: read('comment', optional(text)),
      rating: read('rating', optional(number)),
      syllabusId: read('syllabus_id', optional(text)),
    };
  },
};

export const previouslyStudiedChapterAdapter = {
  fromRemote(json: unknown): PreviouslyStudiedChapter {
    const read = fields(json);
    return { chapterId: read('chapter_id', text), collectionId: read('collection_id', expected(text)) };
  },
};
