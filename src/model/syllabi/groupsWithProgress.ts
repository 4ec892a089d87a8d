import type { ChapterProgressData, StudentGroup } from '@/model/records/studentGroup';
import type { Syllabus } from '@/model/records/syllabus';
import { getSyllabusStudentGroups } from '@/model/studentGroups/studentGroupUtils';
import { tagSetKey } from '@/model/tags/tagSetKey';
import { getChapterProgressStatus } from './chapterProgressUtils';

/** Older records name the class by its tags. */
export const getChapterProgressOfGroup = (
  progresses: readonly ChapterProgressData[],
  { id, tagIds }: Pick<StudentGroup, 'id' | 'tagIds'>,
) =>
  progresses.find(({ studentGroupId }) => studentGroupId === id) ??
  progresses.find((progress) => !progress.studentGroupId && tagSetKey(progress.tagIds) === tagSetKey(tagIds));

/** The classes of a syllabus, sorted by name. Each has its progress in the chapter. */
export const getGroupsWithProgress = (
  syllabus: Pick<Syllabus, 'studentGroupIds'>,
  groupsById: Readonly<Record<string, StudentGroup>>,
  progresses: readonly ChapterProgressData[],
) =>
  getSyllabusStudentGroups(syllabus, groupsById)
    .map((group) => ({
      ...group,
      progressStatus: getChapterProgressStatus(getChapterProgressOfGroup(progresses, group)),
    }))
    .sort((a, b) => a.name.localeCompare(b.name));
