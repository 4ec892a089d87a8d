import type { SchoolPlannedWeek, SchoolYearSegment, SyllabusInterval } from '@/model/records/syllabus';
import { expected, fields, instant, label, mapOf, number, optional, text, texts } from './readers';

export const syllabusIntervalAdapter = {
  fromRemote(json: unknown): SyllabusInterval {
    const read = fields(json);
    return {
      displayName: read('display_name', text),
      startDate: read('start_date', instant),
      endDate: read('end_date', instant),
      syllabusIds: read('syllabus_ids', texts),
      schoolYearId: read('school_year_id', optional(text)),
      calendarYear: read('calendar_year', expected(number)),
    };
  },
};

export const schoolPlannedWeekAdapter = {
  fromRemote(json: unknown): SchoolPlannedWeek {
    const read = fields(json);
    return {
      id: read('id', text),
      organizationId: read('organization_id', expected(text)),
      schoolUnitId: read('school_unit_id', expected(text)),
      year: read('year', expected(number)),
      plannedWeeksBySegmentId: read('planned_weeks_by_segment_id', optional(mapOf(number))) ?? {},
    };
  },

  toRemote: ({ schoolUnitId, year, plannedWeeksBySegmentId }: SchoolPlannedWeek) => ({
    school_unit_id: schoolUnitId,
    year,
    planned_weeks_by_segment_id: plannedWeeksBySegmentId,
  }),
};

export const schoolYearSegmentAdapter = {
  fromRemote(json: unknown): SchoolYearSegment {
    const read = fields(json);
    return {
      id: read('id', text),
      fullName: read('full_name', label),
      shortName: read('short_name', label),
      schoolYearIds: read('school_year_ids', texts),
    };
  },
};
