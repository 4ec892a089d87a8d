import { sortBy } from 'es-toolkit';
import { padDigits } from '@/common/stringUtils';
import { startMaterial } from '@/model/materials/startMaterial';
import type { User } from '@/model/models/User';
import type { ChapterDescription } from '@/model/records/chapter';
import type { ExtraContentData, ExtraContentDraft } from '@/model/records/materials';
import type { StudentGroup } from '@/model/records/studentGroup';
import type { JoinedSyllabus, Syllabus } from '@/model/records/syllabus';
import { getSyllabusChapterIds } from '@/model/syllabi/chapterPlans';
import { tagSetKey } from '@/model/tags/tagSetKey';
import { uuid } from '@/platform/random';
import type { ExtraContentCreationProps } from './ExtraContentCreationScene';

type Descriptions = Readonly<Record<string, Pick<ChapterDescription, 'title'>>>;

/** The planned chapters that the syllabus's book has, numbered across all periods. */
export function getChapterOptions(syllabus: Pick<Syllabus, 'periods'>, descriptionsById: Descriptions = {}) {
  return getSyllabusChapterIds(syllabus)
    .filter((id) => id in descriptionsById)
    .map((value, index) => ({ value, label: `Cap. ${padDigits(index + 1, 2)} - ${descriptionsById[value]?.title}` }));
}

export const getClassOptions = ({ studentGroupsFromStudentGroupIds: groups }: JoinedSyllabus) =>
  sortBy(groups, ['name']);

/** Older posts name their classes by tags. */
function getClassIds({ studentGroupIds, tagIds }: ExtraContentData, groups: readonly StudentGroup[]): string[] {
  if (studentGroupIds?.length) return studentGroupIds;
  return (tagIds ?? []).flatMap(
    (tagSet) => groups.find((group) => tagSetKey(group.tagIds) === tagSetKey(tagSet))?.id ?? [],
  );
}

/** The post as it stands when the form opens. A new one has an id made by the device until the school has it. */
export function startDraft(
  props: ExtraContentCreationProps,
  syllabus: JoinedSyllabus,
  user: User,
  currentChapterId: string | undefined,
): ExtraContentDraft {
  const { action, baseExtraContent: base, extraContentType, studentGroupId, syllabusId } = props;
  if (base && action === 'update') {
    return { ...base, studentGroupIds: getClassIds(base, syllabus.studentGroupsFromStudentGroupIds) };
  }
  const isAnnouncement = extraContentType === 'announcement';
  return {
    ...startMaterial(user, syllabusId),
    id: uuid(),
    isAnnouncement,
    title: base?.title ?? '',
    text: base?.text ?? '',
    chapterId: base ? base.chapterId : isAnnouncement ? null : (props.accessedFromChapterId ?? currentChapterId),
    attachments: base?.attachments ?? [],
    studentGroupIds: !base && studentGroupId ? [studentGroupId] : [],
  };
}
