import { weakMapMemoize } from 'reselect';
import type { Activity } from '@/model/records/activity';
import type { StudentGroup } from '@/model/records/studentGroup';
import type { SyllabusInterval } from '@/model/records/syllabus';
import type { TagData } from '@/model/records/tags';
import { tagSetKey } from '@/model/tags/tagSetKey';
import type { TagsById } from '@/model/tags/tagUtils';

export interface TagsAndStudentGroup {
  /** An unknown tag leaves an empty place. */
  tags: (TagData | undefined)[];
  /** Undefined when the activity names no class, or one that was deleted. */
  studentGroup: StudentGroup | undefined;
}

/** Joins one activity at a time: when it changes, the joined records of the others stay the same. */
const join = weakMapMemoize(
  (activity: Activity, tagsById: TagsById, studentGroupId?: string | null, studentGroup?: StudentGroup) => ({
    ...activity,
    tags: activity.tagIds.map((id) => tagsById[id]),
    studentGroupId,
    studentGroup,
  }),
) as <A extends Activity>(
  activity: A,
  tagsById: TagsById,
  studentGroupId?: string | null,
  studentGroup?: StudentGroup,
) => A & TagsAndStudentGroup;

/** Gives each activity its class. Old activities name only its tags, which can recur in other calendar years. */
export function joinTagsAndStudentGroups<A extends Activity>(
  activities: readonly A[],
  tagsById: TagsById,
  groupsById: Readonly<Record<string, StudentGroup>>,
  interval?: Pick<SyllabusInterval, 'calendarYear'>,
): (A & TagsAndStudentGroup)[] {
  const groupIdByTags = new Map<string, string>();
  for (const { calendarYear, id, tagIds } of Object.values(groupsById)) {
    const key = tagSetKey(tagIds);
    if (calendarYear === interval?.calendarYear && key && !groupIdByTags.has(key)) groupIdByTags.set(key, id);
  }
  return activities.map((activity) => {
    const studentGroupId = activity.studentGroupId || groupIdByTags.get(tagSetKey(activity.tagIds));
    return join(activity, tagsById, studentGroupId, studentGroupId ? groupsById[studentGroupId] : undefined);
  });
}
