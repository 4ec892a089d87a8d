import { sortBy } from 'es-toolkit';
import { now } from '@/common/dateUtils';
import { dayjs } from '@/common/dayjs';
import type { ChapterDescription } from '@/model/records/chapter';
import type { ExtraContentData } from '@/model/records/materials';
import type { ChapterSummary, StudentGroup } from '@/model/records/studentGroup';
import type { JoinedSyllabus, Syllabus } from '@/model/records/syllabus';
import type { TagData } from '@/model/records/tags';
import { getSyllabusCurrentChapter, type PlannedChapterData } from '@/model/syllabi/planningRows';
import { getConferenceForSyllabusStudentGroupId } from '@/model/syllabi/presentation';
import type { User } from '../models/User';

type SyllabusOfClasses = Syllabus & Pick<JoinedSyllabus, 'joinedStudentGroups'> & Partial<JoinedSyllabus>;

/** One class in one subject: a card among the user's classes. */
export interface SyllabusStudentGroup<Description = ChapterDescription> {
  /** Of the pair. */
  id: string;
  syllabusTitle: string;
  studentGroupName: string;
  syllabus: SyllabusOfClasses;
  /** The class as its syllabus names it. */
  studentGroupTags: TagData[] | undefined;
  studentGroupEntity: StudentGroup;
  currentChapter: PlannedChapterData<Description> | undefined;
  /** Absent while nobody could fetch them. */
  feedNewsCountForStudents: number | undefined;
  /** With which others join a special class. */
  classCode: string | null;
  studentGroupId: string;
  videoConferenceExternalLink: string | undefined;
}

/** What the cards are made of, in the order in which the functions below take it. */
type Sources<Description> = [
  /** For a student only the joined ones. */
  studentGroupsById: Readonly<Record<string, StudentGroup>>,
  collectionsById: Readonly<Record<string, { chapterDescriptions: Description[] }>>,
  /** By syllabus, then by chapter. Absent while nobody could fetch them. */
  chapterSummaries: Readonly<Record<string, Readonly<Record<string, ChapterSummary>>>> | undefined,
  extraContentsBySyllabusId: Readonly<Record<string, readonly ExtraContentData[]>> | undefined,
  user: User,
];

/** The classes of all syllabi, by class and subject. */
export function getSortedSyllabusStudentGroups<Description extends ChapterDescription>(
  syllabi: readonly SyllabusOfClasses[],
  ...sources: Sources<Description>
): SyllabusStudentGroup<Description>[] {
  const [studentGroupsById] = sources;
  const cards = syllabi.flatMap((syllabus) => {
    if (syllabus.joinedStudentGroups.length === 0) return [];
    const groups = syllabus.studentGroupIds.flatMap((id) => studentGroupsById[id] ?? []);
    return groups.map((group) => makeSyllabusStudentGroup(group, syllabus, ...sources));
  });
  return sortBy(cards, [({ studentGroupName, syllabusTitle }) => `${studentGroupName} ${syllabusTitle}`]);
}

function makeSyllabusStudentGroup<Description extends ChapterDescription>(
  group: StudentGroup,
  syllabus: SyllabusOfClasses,
  ...[, collectionsById, chapterSummaries, extraContentsBySyllabusId, user]: Sources<Description>
): SyllabusStudentGroup<Description> {
  const descriptions = collectionsById[syllabus.collectionId]?.chapterDescriptions;
  const summaries = chapterSummaries?.[syllabus.id] ?? {};
  const isOfGroup = (tags: (TagData | undefined)[]): tags is TagData[] =>
    tags.every((tag) => tag && group.tagIds.includes(tag.id));
  return {
    id: `${syllabus.id}-${group.id}`,
    syllabusTitle: syllabus.title,
    studentGroupName: group.name,
    syllabus,
    studentGroupTags: syllabus.joinedStudentGroups.find(isOfGroup),
    studentGroupEntity: group,
    currentChapter: getSyllabusCurrentChapter(syllabus, descriptions, summaries, user, group),
    feedNewsCountForStudents: user.isStudent()
      ? extraContentsBySyllabusId && countNews(extraContentsBySyllabusId[syllabus.id] ?? [])
      : 0,
    classCode: (group.isSpecialGroup && group.token) || null,
    studentGroupId: group.id,
    videoConferenceExternalLink: getConferenceForSyllabusStudentGroupId(syllabus, group.id)?.link ?? undefined,
  };
}

/** What the student has not opened of the last seven days. */
function countNews(extraContents: readonly ExtraContentData[]) {
  const to = now().getTime();
  const from = dayjs(to).subtract(7, 'day').valueOf();
  return extraContents.filter(({ createdAt, studentExtraContentView, updatedAt }) => {
    // A material that was never changed has no such time.
    const time = Number(updatedAt ?? createdAt);
    return !studentExtraContentView && time >= from && time <= to;
  }).length;
}

/** One for each card, so a class comes once for each of its subjects. */
export const getStudentGroupsFromSyllabusStudentGroups = (
  cards: readonly Pick<SyllabusStudentGroup, 'studentGroupEntity'>[],
) => cards.map(({ studentGroupEntity }) => studentGroupEntity);

export const getFilteredSyllabusStudentGroups = <Card extends Pick<SyllabusStudentGroup, 'studentGroupId'>>(
  cards: readonly Card[],
  studentGroupIds: readonly string[],
) => cards.filter(({ studentGroupId }) => studentGroupIds.includes(studentGroupId));
