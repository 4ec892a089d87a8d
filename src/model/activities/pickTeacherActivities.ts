import type { User } from '@/model/models/User';
import type { Activity } from '@/model/records/activity';
import { tagSetKey } from '@/model/tags/tagSetKey';
import { isExam } from './kinds';

interface Place {
  /** Without a class and its tags all classes are shown. */
  studentGroupId?: string | null;
  studentGroupTagIds?: readonly string[];
  chapterId?: string;
}

/**
 * The activities that a teacher sees in one class of a syllabus. Drafts are in every class. With `chapterId`, only
 * those of that chapter, and no exams.
 */
export function pickTeacherActivities<A extends Activity>(
  activities: readonly A[],
  { studentGroupId, studentGroupTagIds, chapterId }: Place,
  reader: Pick<User, 'membershipId' | 'isCoordinator'>,
): A[] {
  const isOfAnyClass = !studentGroupId && !studentGroupTagIds;
  const tagSet = tagSetKey(studentGroupTagIds);
  const isOfClass = (activity: A) =>
    isOfAnyClass ||
    activity.isDraft ||
    (activity.studentGroupId ? activity.studentGroupId === studentGroupId : tagSetKey(activity.tagIds) === tagSet);
  const isOfChapter = (activity: A) =>
    chapterId === undefined || (activity.chapterIds.includes(chapterId) && !isExam(activity));
  /** Of other people's drafts, coordinators see only exams. */
  const isForReader = (activity: A) =>
    !activity.isDraft || isExam(activity) || !reader.isCoordinator() || activity.authorId === reader.membershipId;
  return activities.filter((activity) => isOfClass(activity) && isOfChapter(activity) && isForReader(activity));
}
