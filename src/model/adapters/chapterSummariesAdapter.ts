import type {
  ActivitySummary,
  ChapterProgressData,
  ChapterSummary,
  ExtraContentSummary,
} from '@/model/records/studentGroup';
import { expected, fields, flag, instant, listOf, optional, orNull, tagSets, text, texts } from './readers';

export const chapterProgressAdapter = {
  fromRemote(json: unknown): ChapterProgressData {
    const read = fields(json);
    return {
      id: read('id', expected(text)),
      chapterId: read('chapter_id', expected(text)),
      syllabusId: read('syllabus_id', expected(text)),
      tagIds: read('tag_ids', optional(listOf(text))),
      studentGroupId: read('student_group_id', optional(text)),
      checkInDate: read('check_in_date', orNull(instant)),
      checkOutDate: read('check_out_date', orNull(instant)),
    };
  },
};

export const chapterSummariesAdapter = {
  fromRemote(json: unknown): ChapterSummary {
    const read = fields(json);
    return {
      chapterId: read('chapter_id', text),
      syllabusId: read('syllabus_id', optional(text)),
      chapterProgresses: read('chapter_progress', listOf(chapterProgressAdapter.fromRemote)),
      extraContentIds: read('extra_content_ids', texts),
      chapterRated: read('chapter_rated', flag),
      extraContentSummaries: read('extra_content_summaries', optional(listOf(readExtraContentSummary))) ?? [],
      assignmentSummaries: read('assignment_summaries', optional(listOf(readActivitySummary))) ?? [],
      assignmentIds: read('assignment_ids', texts),
      homeworkSummaries: read('homework_summaries', optional(listOf(readActivitySummary))) ?? [],
      homeworkIds: read('homework_ids', texts),
      newExtraContentIds: read('new_extra_content_ids', texts),
    };
  },
};

function readExtraContentSummary(json: unknown): ExtraContentSummary {
  const read = fields(json);
  return {
    id: read('id', text),
    tagIds: read('tag_ids', optional(tagSets)),
    studentGroupIds: read('student_group_ids', optional(listOf(text))),
  };
}

function readActivitySummary(json: unknown): ActivitySummary {
  const read = fields(json);
  return {
    id: read('id', text),
    tagIds: read('tag_ids', optional(listOf(text))),
    studentGroupId: read('student_group_id', optional(text)),
  };
}
