import type { ShownActivity } from '@/model/studyGuide/joinWeek';

/** What the analytics events tell about a step. */
export const describeActivity = ({ type, activityTitle, kind, chapterId, syllabusId, activityId }: ShownActivity) => ({
  'Accessed From': 'Study Plan',
  Type: type,
  Title: activityTitle,
  Kind: kind,
  'Chapter Id': chapterId,
  'Syllabus Id': syllabusId,
  'Activity ID': activityId,
});
