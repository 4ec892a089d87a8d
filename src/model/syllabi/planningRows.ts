import { sumBy } from 'es-toolkit';
import type { ChapterDescription } from '@/model/records/chapter';
import type { ChapterSummary, StudentGroup } from '@/model/records/studentGroup';
import type { ChapterPlan, Syllabus, SyllabusPeriod } from '@/model/records/syllabus';
import { tagSetKey } from '@/model/tags/tagSetKey';
import {
  getChapterExtraContentCount,
  getChapterHomeworkAndAssignmentCount,
  isChapterDelayed,
  isChapterProgressCheckedIn,
  isChapterSupposedToBeFinished,
} from './chapterProgressUtils';

type SummariesByChapterId = Readonly<Record<string, ChapterSummary>>;
type Group = Pick<StudentGroup, 'id' | 'tagIds' | 'isSpecialGroup'>;

/** One row of the planning view: a planned chapter and how far the classes are. */
export interface PlannedChapterData<Description = ChapterDescription> {
  chapterDescription: Description;
  duration: number | null | undefined;
  /** Number of the row in the whole syllabus, from 1. Planned chapters without a description are not counted. */
  chapterPosition: number;
  chapterSummary: ChapterSummary | undefined;
  /** Ids of the classes that started the chapter; absent without a summary. */
  checkedInGroupIds: string[] | undefined;
  checkedOutGroupIds: string[] | undefined;
  isDelayed: boolean;
  isStarted: boolean;
  isFinished: boolean;
  isActive: boolean;
  numberOfActivities: number;
  numberOfExtraContents: number;
  published: boolean;
}

/** Never save a syllabus from `chapterData`: it leaves out chapters without a description. */
export interface PeriodWithChapterData<Description = ChapterDescription> extends SyllabusPeriod {
  chapterData: PlannedChapterData<Description>[];
  /** Number of lessons. Absent if the period has chapters, but none of them has a duration. */
  duration: number | undefined;
  name: string;
}

export function getPeriodName({ periods }: Pick<Syllabus, 'periods'>) {
  return { 2: 'Semestre', 3: 'Trimestre', 4: 'Bimestre' }[periods.length] ?? 'Período';
}

/** With a class id the progress is that of the class, without one that of all classes of the syllabus. */
export function getPeriodsWithChapterData<Description extends Pick<ChapterDescription, 'id' | 'published'>>(
  syllabus: Syllabus | null | undefined,
  descriptions: readonly Description[] | null | undefined,
  summaries: SummariesByChapterId,
  _user?: unknown,
  studentGroupId?: string | null,
  studentGroups?: readonly Group[] | null,
): PeriodWithChapterData<Description>[] {
  if (!syllabus || !descriptions?.length) return [];
  // Reversed, so that the first of two records with the same key wins.
  const descriptionsById = new Map([...descriptions].reverse().map((description) => [description.id, description]));
  const groupIdsByTags = new Map(
    [...(studentGroups ?? [])]
      .reverse()
      .filter(({ isSpecialGroup }) => !isSpecialGroup)
      .map(({ id, tagIds }) => [tagSetKey(tagIds), id]),
  );
  const classTagIds = studentGroups?.find(({ id }) => id === studentGroupId)?.tagIds;
  let position = 0;

  const toRow = (plan: ChapterPlan): PlannedChapterData<Description>[] => {
    const chapterDescription = descriptionsById.get(plan.chapterId);
    if (!chapterDescription) return [];
    const chapterSummary = summaries[chapterDescription.id];
    const progress = chapterSummary && getGroupIdsByProgress(chapterSummary, groupIdsByTags);
    const started = progress?.checkedInGroupIds ?? [];
    const finished = progress?.checkedOutGroupIds ?? [];
    const isStarted = studentGroupId ? started.includes(studentGroupId) : started.length > 0;
    const isFinished = (studentGroupId ? [studentGroupId] : syllabus.studentGroupIds).every((id) =>
      finished.includes(id),
    );
    position += 1;
    return [
      {
        chapterDescription,
        duration: plan.duration,
        chapterPosition: position,
        chapterSummary,
        checkedInGroupIds: progress?.checkedInGroupIds,
        checkedOutGroupIds: progress?.checkedOutGroupIds,
        isDelayed:
          !isFinished &&
          (studentGroupId
            ? isChapterSupposedToBeFinished(plan, studentGroupId)
            : isChapterDelayed(chapterSummary, syllabus.studentGroups, plan)),
        isStarted,
        isFinished,
        isActive: isStarted && !isFinished,
        numberOfActivities: getChapterHomeworkAndAssignmentCount(chapterSummary, classTagIds, studentGroupId),
        numberOfExtraContents: getChapterExtraContentCount(chapterSummary, classTagIds, studentGroupId),
        published: chapterDescription.published,
      },
    ];
  };

  const periodName = getPeriodName(syllabus);
  return syllabus.periods.map((period, index) => ({
    ...period,
    chapterData: period.chapterPlans.flatMap(toRow),
    duration: getPeriodDuration(period),
    name: `${index + 1}º ${periodName}`,
  }));
}

/** The class of a progress is named by its id, in older records by its tags. */
function getGroupIdsByProgress({ chapterProgresses }: ChapterSummary, groupIdsByTags: ReadonlyMap<string, string>) {
  const toGroupIds = (progresses: typeof chapterProgresses) =>
    progresses
      .map(({ studentGroupId, tagIds }) => studentGroupId || groupIdsByTags.get(tagSetKey(tagIds)))
      .filter((id) => id !== undefined);
  return {
    checkedInGroupIds: toGroupIds(chapterProgresses.filter(isChapterProgressCheckedIn)),
    checkedOutGroupIds: toGroupIds(chapterProgresses.filter(({ checkOutDate }) => checkOutDate)),
  };
}

function getPeriodDuration({ chapterPlans }: SyllabusPeriod) {
  const hasDurations = chapterPlans.length === 0 || chapterPlans.some(({ duration }) => typeof duration === 'number');
  return hasDurations ? sumBy(chapterPlans, ({ duration }) => duration ?? 0) : undefined;
}

/** The periods with a chapter under way, or all when there is none. */
export function getInitiallyExpandedPeriodIndices(
  periods: readonly Pick<PeriodWithChapterData<unknown>, 'chapterData'>[],
) {
  const all = periods.map((_, index) => index);
  const active = all.filter((index) => periods[index]?.chapterData.some(({ isActive }) => isActive));
  return active.length > 0 ? active : all;
}

export function countDelayedChapters(periods: readonly Pick<PeriodWithChapterData<unknown>, 'chapterData'>[]) {
  return sumBy(periods, ({ chapterData }) => chapterData.filter(({ isDelayed }) => isDelayed).length);
}

/** The last chapter that the class has started and not finished. */
export function getSyllabusCurrentChapter<Description extends Pick<ChapterDescription, 'id' | 'published'>>(
  syllabus: Syllabus | null | undefined,
  descriptions: readonly Description[] | null | undefined,
  summaries: SummariesByChapterId,
  user: unknown,
  studentGroup: Group,
) {
  return getPeriodsWithChapterData(syllabus, descriptions, summaries, user, studentGroup.id, [studentGroup])
    .flatMap(({ chapterData }) => chapterData)
    .findLast(({ isActive }) => isActive);
}
