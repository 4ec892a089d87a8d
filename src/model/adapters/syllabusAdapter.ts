import { serializeDateIgnoringTimezone } from '@/common/dateUtils';
import type { ChapterPlan, Syllabus, VideoConference } from '@/model/records/syllabus';
import { memberAdapter } from './memberAdapter';
import {
  expected,
  fields,
  flag,
  label,
  listOf,
  mapOf,
  number,
  optional,
  orNull,
  stamp,
  text,
  texts,
  wallClock,
  wholeListOf,
} from './readers';

export const syllabusAdapter = {
  fromRemote(json: unknown): Syllabus {
    const read = fields(json);
    const studentGroupIds = read('student_group_ids', listOf(text));
    const readPlan = (plan: unknown) => fromRemoteChapterPlan(plan, studentGroupIds);
    return {
      baseSuggestionId: read('base_suggestion_id', optional(text)),
      collectionId: read('collection_id', expected(text)),
      expectedDuration: read('expected_duration', optional(number)),
      googleDriveUri: read('google_drive_uri', optional(text)),
      hideChapterVideos: read('hide_chapter_videos', flag),
      id: read('id', text),
      periods: read(
        'periods',
        wholeListOf((period) => ({ chapterPlans: fields(period)('chapter_plans', wholeListOf(readPlan)) })),
      ),
      schoolYearId: read('school_year_id', expected(text)),
      studentGroupIds,
      studentGroups: read('student_groups', optional(listOf(listOf(text)))),
      subjectIds: read('subject_ids', texts),
      suggestionIds: read('suggestion_ids', texts),
      teachersMembershipIds: read('teachers_membership_ids', texts),
      mainSubjectId: read('main_subject_id', optional(text)),
      teachers: read('teachers', listOf(memberAdapter.fromRemote)),
      title: read('display_name', label),
      videoConferences: read('video_conferences', optional(wholeListOf(readVideoConference))),
      year: read('year', expected(number)),
      weeklyClasses: read('weekly_classes', optional(number)),
      updatedAt: read('updated_at', optional(stamp(wallClock))) ?? new Date(),
    };
  },

  toRemote: ({ title, periods, teachersMembershipIds, weeklyClasses }: Syllabus) => ({
    display_name: title,
    periods: periods?.map(({ chapterPlans }) => ({ chapter_plans: chapterPlans.map(toRemoteChapterPlan) })),
    teachers_membership_ids: teachersMembershipIds,
    weekly_classes: weeklyClasses,
  }),
};

function fromRemoteChapterPlan(json: unknown, studentGroupIds: string[]): ChapterPlan {
  const read = fields(json);
  const readDate = optional(stamp(wallClock));
  const expectedCheckOutDate = read('expected_checkout_date', (date) => (date === '' ? null : readDate(date)));
  // The dates of single classes have their own spelling of "checkout".
  const dateById = read('expected_check_out_date_by_student_group_id', optional(mapOf(orNull(stamp(wallClock)))));
  return {
    chapterId: read('chapter_id', expected(text)),
    duration: read('duration', optional(number)),
    expectedCheckOutDate,
    expectedCheckOutDateByStudentGroupId: Object.fromEntries(
      studentGroupIds.flatMap((id) => {
        const date = dateById?.[id] ?? expectedCheckOutDate;
        return date ? [[id, date]] : [];
      }),
    ),
  };
}

function toRemoteChapterPlan({ chapterId, duration, expectedCheckOutDate }: ChapterPlan) {
  return {
    chapter_id: chapterId,
    duration,
    expected_checkout_date: expectedCheckOutDate && serializeDateIgnoringTimezone(expectedCheckOutDate),
  };
}

function readVideoConference(json: unknown): VideoConference {
  if (json === null) return {};
  const read = fields(json);
  return {
    link: read('link', optional(text)),
    studentGroup: read('student_group', (group) => group),
    studentGroupId: read('student_group_id', optional(text)),
  };
}
