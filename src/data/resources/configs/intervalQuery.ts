import type { SyllabusInterval } from '@/model/records/syllabus';

/** The bounds of an interval, or of some days of it, as the platform service takes them. */
export const intervalQuery = ({ startDate, endDate }: Pick<SyllabusInterval, 'startDate' | 'endDate'>) => ({
  min_date: startDate.toISOString(),
  max_date: endDate.toISOString(),
});
