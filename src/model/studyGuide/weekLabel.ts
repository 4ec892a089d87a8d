import type { StudyGuideReport } from '@/model/records/materials';

/** Takes day and month from the text itself. A `Date` made from the text could show the day before in Brazil. */
const getDay = (text: string) => text.replace(/^\d+-(\d\d)-(\d\d).*$/s, '$2/$1');

/** "03/03 a 07/03". */
export const getWeekLabel = ({ weekStartDate, weekEndDate }: Pick<StudyGuideReport, 'weekStartDate' | 'weekEndDate'>) =>
  `${getDay(weekStartDate)} a ${getDay(weekEndDate)}`;
