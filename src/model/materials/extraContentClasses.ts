import type { ExtraContentData } from '@/model/records/materials';
import type { StudentGroup } from '@/model/records/studentGroup';
import { tagSetKey } from '@/model/tags/tagSetKey';

/** A material or an announcement as teachers see it. */
export interface TeacherExtraContent extends ExtraContentData {
  /** Those that still exist. */
  studentGroups: StudentGroup[];
}

export const addStudentGroups = (
  extraContent: ExtraContentData,
  groupsById: Readonly<Record<string, StudentGroup>>,
): TeacherExtraContent => ({
  ...extraContent,
  studentGroups: (extraContent.studentGroupIds ?? []).flatMap((id) => groupsById[id] ?? []),
});

/** Older ones name their classes by tags alone. One that names none belongs to no class. */
export const doesExtraContentBelongToStudentGroup = (
  { studentGroupIds, tagIds }: Pick<ExtraContentData, 'studentGroupIds' | 'tagIds'>,
  studentGroupId: string,
  studentGroupTagIds: readonly string[],
): boolean =>
  studentGroupIds?.length
    ? studentGroupIds.includes(studentGroupId)
    : !!tagIds?.some((tagSet) => tagSetKey(tagSet) === tagSetKey(studentGroupTagIds));
