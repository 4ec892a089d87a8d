import type { SchoolPlannedWeek, Syllabus, SyllabusInterval } from '@/model/records/syllabus';
import type { Failed, Nothing } from '../payloads';

export interface SyllabusActions {
  SYLLABUS_UPDATED: { syllabus: Syllabus };
  SYLLABUS_UPDATED_ERROR: Failed;
  SYLLABUS_EXPORT_REQUESTED: Nothing;
  SYLLABUS_EXPORT_SUCCESS: { syllabus: Syllabus };
  SYLLABUS_EXPORT_RESET: Nothing;
  SYLLABUS_EXPORT_ERROR: Failed;

  SELECT_SYLLABUS_INTERVAL: { interval: SyllabusInterval };
  /** `year` is the id of the school year. */
  SELECT_SCHOOL_YEAR: { year: string };
  SELECTED_SYLLABUS_CHANGED: { syllabus: Syllabus };

  SCHOOL_PLANNED_WEEKS_UPDATED_REQUESTED: Nothing;
  SCHOOL_PLANNED_WEEKS_UPDATED_REQUESTED_SUCCESS: { schoolPlannedWeek: SchoolPlannedWeek };
  SCHOOL_PLANNED_WEEKS_UPDATED_REQUESTED_FAILED: Nothing;
}
