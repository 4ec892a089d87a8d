import type { SyllabusInterval } from '@/model/records/syllabus';

/** The bounds of an interval as the platform service takes them. */
export const intervalQuery = ({ startDate, endDate }: SyllabusInterval) => ({
  min_date: startDate.toISOString(),
  max_date: endDate.toISOString(),
});
