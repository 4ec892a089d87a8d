import { now } from '@/common/dateUtils';
import type { ChapterDescription } from '@/model/records/chapter';
import type { ChapterPlan, Syllabus, SyllabusPeriod } from '@/model/records/syllabus';

type Planned = Pick<Syllabus, 'periods'>;

export function getChapterIdsFromPeriods(periods: readonly SyllabusPeriod[]) {
  return periods.flatMap(({ chapterPlans }) => chapterPlans.map(({ chapterId }) => chapterId));
}

export function getSyllabusChapterIds(syllabus: Planned) {
  return getChapterIdsFromPeriods(syllabus.periods);
}

/** The place of the chapter in the plan, from 1; 0 if it is not planned. */
export function getSyllabusChapterNumber(syllabus: Planned, chapterId: string) {
  return getSyllabusChapterIds(syllabus).indexOf(chapterId) + 1;
}

export function getChaptersTitleAndNumberInSyllabus(
  syllabus: Planned,
  descriptionsById: Readonly<Record<string, Pick<ChapterDescription, 'title'>>>,
  chapterIds: readonly string[],
) {
  return chapterIds.map((id) => ({
    title: descriptionsById[id]?.title,
    number: getSyllabusChapterNumber(syllabus, id),
  }));
}

/** For each chapter, the ids of the syllabi that plan it. A syllabus that plans the chapter twice is listed twice. */
export function getSyllabusAssociationsByChapterId(syllabi: readonly Pick<Syllabus, 'id' | 'periods'>[]) {
  const syllabusIds: Record<string, string[]> = {};
  for (const syllabus of syllabi) {
    for (const chapterId of getSyllabusChapterIds(syllabus)) {
      syllabusIds[chapterId] ??= [];
      syllabusIds[chapterId].push(syllabus.id);
    }
  }
  return syllabusIds;
}

export function hasAllExpectedCheckOutDates(syllabus: Planned) {
  return allPlans(syllabus).every(({ expectedCheckOutDate }) => expectedCheckOutDate);
}

export function isSomeChapterSupposedToBeFinished(syllabus: Planned) {
  return allPlans(syllabus).some(({ expectedCheckOutDate: date }) => date && date < now());
}

export function hasAllDataForDelayedChapterCalculations(syllabus: Planned) {
  return hasAllExpectedCheckOutDates(syllabus) && isSomeChapterSupposedToBeFinished(syllabus);
}

export function allPlans({ periods }: Planned) {
  return periods.flatMap(({ chapterPlans }) => chapterPlans);
}

export function withAddedChapterPlan(
  syllabus: Syllabus,
  chapterId: string,
  duration: number | null | undefined,
  periodIndex: number,
): Syllabus {
  const plan = { chapterId, duration: duration || null };
  return {
    ...syllabus,
    periods: syllabus.periods.map((period, index) =>
      index === periodIndex ? { chapterPlans: [...period.chapterPlans, plan] } : period,
    ),
  };
}

/** The chapter keeps its expected check-out date, but loses the different dates that single classes may have had. */
export function withChangedChapterPlan(syllabus: Syllabus, key: string, duration: number | null): Syllabus {
  return changePlanAt(syllabus, key, ({ chapterId, expectedCheckOutDate }) => [
    { chapterId, duration, expectedCheckOutDate },
  ]);
}

export function withRemovedChapterPlan(syllabus: Syllabus, key: string): Syllabus {
  return changePlanAt(syllabus, key, () => []);
}

export function withUpdatedPeriods(syllabus: Syllabus, chapterPlansByPeriod: readonly ChapterPlan[][]): Syllabus {
  return { ...syllabus, periods: chapterPlansByPeriod.map((chapterPlans) => ({ chapterPlans })) };
}

/** The keys of planned chapters: their ids, and for a chapter that is planned again the id with a number. */
export function createKeys() {
  const counts = new Map<string, number>();
  return (chapterId: string) => {
    const count = counts.get(chapterId) ?? 0;
    counts.set(chapterId, count + 1);
    return count === 0 ? chapterId : `${chapterId} ${count}`;
  };
}

/** Periods without the planned chapter stay the same records. */
function changePlanAt(syllabus: Syllabus, key: string, change: (plan: ChapterPlan) => ChapterPlan[]): Syllabus {
  const getKey = createKeys();
  return {
    ...syllabus,
    periods: syllabus.periods.map((period) => {
      const place = period.chapterPlans.findIndex(({ chapterId }) => getKey(chapterId) === key);
      return place < 0
        ? period
        : { chapterPlans: period.chapterPlans.flatMap((plan, index) => (index === place ? change(plan) : [plan])) };
    }),
  };
}
