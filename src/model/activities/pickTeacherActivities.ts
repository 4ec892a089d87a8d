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

/** Of a syllabus, what a teacher finds in one class and, when it is given, in one chapter. Drafts belong to every class. */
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
  /** Coordinators read the exams that colleagues prepare, and no other drafts of theirs. */
  const isForReader = (activity: A) =>
    !activity.isDraft || isExam(activity) || !reader.isCoordinator() || activity.authorId === reader.membershipId;
  return activities.filter((activity) => isOfClass(activity) && isOfChapter(activity) && isForReader(activity));
}
