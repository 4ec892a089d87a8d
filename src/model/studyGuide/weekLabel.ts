import type { StudyGuideReport } from '@/model/records/materials';

/** The day that the text names: as a moment it could be the day before, west of Greenwich. */
const getDay = (text: string) => text.replace(/^\d+-(\d\d)-(\d\d).*$/s, '$2/$1');

/** "03/03 a 07/03". */
export const getWeekLabel = ({ weekStartDate, weekEndDate }: Pick<StudyGuideReport, 'weekStartDate' | 'weekEndDate'>) =>
  `${getDay(weekStartDate)} a ${getDay(weekEndDate)}`;
