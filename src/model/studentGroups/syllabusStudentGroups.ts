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
  /** Names the pair of syllabus and class. */
  id: string;
  syllabusTitle: string;
  studentGroupName: string;
  syllabus: SyllabusOfClasses;
  /** The tags by which the syllabus names the class. Undefined if it lists no tags for this class. */
  studentGroupTags: TagData[] | undefined;
  studentGroupEntity: StudentGroup;
  currentChapter: PlannedChapterData<Description> | undefined;
  /** How many new posts a student has not opened. Undefined if the posts could not be fetched. */
  feedNewsCountForStudents: number | undefined;
  /** With this code students join a special class. Null for all other classes. */
  classCode: string | null;
  studentGroupId: string;
  videoConferenceExternalLink: string | undefined;
}

/** What the cards are made of, in the order in which the functions below take it. */
type Sources<Description> = [
  /** For a student only the classes that they have joined. */
  studentGroupsById: Readonly<Record<string, StudentGroup>>,
  collectionsById: Readonly<Record<string, { chapterDescriptions: Description[] }>>,
  /** Keyed by syllabus id, then by chapter id. Undefined if the summaries could not be fetched. */
  chapterSummaries: Readonly<Record<string, Readonly<Record<string, ChapterSummary>>>> | undefined,
  extraContentsBySyllabusId: Readonly<Record<string, readonly ExtraContentData[]>> | undefined,
  user: User,
];

/** A card for each class of each syllabus, sorted by class and subject. */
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

/** Counts the posts of the last seven days that the student has not opened. */
function countNews(extraContents: readonly ExtraContentData[]) {
  const to = now().getTime();
  const from = dayjs(to).subtract(7, 'day').valueOf();
  return extraContents.filter(({ createdAt, studentExtraContentView, updatedAt }) => {
    // A material that was never changed has no `updatedAt`.
    const time = Number(updatedAt ?? createdAt);
    return !studentExtraContentView && time >= from && time <= to;
  }).length;
}

/** The class of each card. A class with three subjects has three cards, and is listed three times. */
export const getStudentGroupsFromSyllabusStudentGroups = (
  cards: readonly Pick<SyllabusStudentGroup, 'studentGroupEntity'>[],
) => cards.map(({ studentGroupEntity }) => studentGroupEntity);

export const getFilteredSyllabusStudentGroups = <Card extends Pick<SyllabusStudentGroup, 'studentGroupId'>>(
  cards: readonly Card[],
  studentGroupIds: readonly string[],
) => cards.filter(({ studentGroupId }) => studentGroupIds.includes(studentGroupId));
