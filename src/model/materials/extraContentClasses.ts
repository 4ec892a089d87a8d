import type { ExtraContentData } from '@/model/records/materials';
import type { StudentGroup } from '@/model/records/studentGroup';
import { tagSetKey } from '@/model/tags/tagSetKey';

/** A material or an announcement as teachers see it. */
export interface TeacherExtraContent extends ExtraContentData {
  /** Those of the post's classes that still exist. */
  studentGroups: StudentGroup[];
}

export const addStudentGroups = (
  extraContent: ExtraContentData,
  groupsById: Readonly<Record<string, StudentGroup>>,
): TeacherExtraContent => ({
  ...extraContent,
  studentGroups: (extraContent.studentGroupIds ?? []).flatMap((id) => groupsById[id] ?? []),
});

/** Older posts name their classes by tags alone. A post that names no class is for none, not for all. */
export const doesExtraContentBelongToStudentGroup = (
  { studentGroupIds, tagIds }: Pick<ExtraContentData, 'studentGroupIds' | 'tagIds'>,
  studentGroupId: string,
  studentGroupTagIds: readonly string[],
): boolean =>
  studentGroupIds?.length
    ? studentGroupIds.includes(studentGroupId)
    : !!tagIds?.some((tagSet) => tagSetKey(tagSet) === tagSetKey(studentGroupTagIds));
