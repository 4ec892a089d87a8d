import type { ChapterDuration, SyllabusSuggestion } from '@/model/records/syllabus';
import { expected, fields, label, listOf, mapOf, number, optional, text } from './readers';

export const syllabusSuggestionsAdapter = {
  fromRemote(json: unknown): SyllabusSuggestion {
    const read = fields(json);
    return {
      id: read('id', text),
      displayName: read('display_name', label),
      collectionId: read('collection_id', expected(text)),
      chapterDurationsBySchoolYearId:
        read('chapter_durations_by_school_year_id', optional(mapOf(listOf(readDuration)))) ?? {},
      programContentUrlBySegmentId: read('program_content_url_by_segment_id', optional(mapOf(text))),
      subjectId: read('subject_id', optional(text)),
    };
  },
};

function readDuration(json: unknown): ChapterDuration {
  const read = fields(json);
  return { chapterId: read('chapter_id', expected(text)), duration: read('duration', expected(number)) };
}
