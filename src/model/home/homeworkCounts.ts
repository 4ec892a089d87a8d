import { groupBy, mapValues, partition } from 'es-toolkit';
import { getExpiredHomeworks, getOpenHomeworks, isDueByNextBusinessDay } from '@/model/activities/studentDelivery';
import type { Activity } from '@/model/records/activity';

export interface HomeworkCounts {
  hasHomework: boolean;
  expiredHomeworksCount: number;
  expiredAndSubmittedHomeworksCount: number;
  openHomeworksCount: number;
  openAndSubmittedHomeworksCount: number;
  /** Open, not handed in and due by the next weekday. */
  homeworkNotificationCount: number;
}

export const noHomeworks: HomeworkCounts = {
  hasHomework: false,
  expiredHomeworksCount: 0,
  expiredAndSubmittedHomeworksCount: 0,
  openHomeworksCount: 0,
  openAndSubmittedHomeworksCount: 0,
  homeworkNotificationCount: 0,
};

function count(activities: Activity[], submitted: ReadonlySet<Activity>): HomeworkCounts {
  const expired = getExpiredHomeworks(activities);
  const open = getOpenHomeworks(activities);
  const [openAndSubmitted, toDo] = partition(open, (activity) => submitted.has(activity));
  return {
    hasHomework: activities.length > 0,
    expiredHomeworksCount: expired.length,
    expiredAndSubmittedHomeworksCount: expired.filter((activity) => submitted.has(activity)).length,
    openHomeworksCount: open.length,
    openAndSubmittedHomeworksCount: openAndSubmitted.length,
    homeworkNotificationCount: toDo.filter(isDueByNextBusinessDay).length,
  };
}

/** Of all activities together, and by syllabus id. */
export function countHomeworks(activities: Activity[], submitted: Activity[]) {
  const submittedSet = new Set(submitted);
  return {
    total: count(activities, submittedSet),
    bySyllabusId: mapValues(
      groupBy(activities, ({ syllabusId }) => syllabusId),
      (ofSyllabus) => count(ofSyllabus, submittedSet),
    ) as Partial<Record<string, HomeworkCounts>>,
  };
}
