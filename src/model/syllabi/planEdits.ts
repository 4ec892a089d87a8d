import { isEqual } from 'es-toolkit';
import type { Syllabus } from '@/model/records/syllabus';
import {
  getSyllabusChapterIds,
  withAddedChapterPlan,
  withChangedChapterPlan,
  withRemovedChapterPlan,
  withUpdatedPeriods,
} from './chapterPlans';

/**
 * A step of somebody who plans. It names chapters and not positions, since a colleague may change the same plan
 * meanwhile. Periods count from 0.
 */
export type PlanEdit =
  | { kind: 'add'; chapterId: string; duration: number | null; period: number }
  | { kind: 'remove'; chapterId: string }
  | { kind: 'change duration'; chapterId: string; duration: number }
  /** `plan` and `followers` are keys. The followers stood behind the plan after the move, the nearest first. */
  | { kind: 'move'; plan: string; period: number; followers: readonly string[] };

/** The keys of planned chapters: their ids, and for a chapter that is planned again the id with a number. */
export function createKeys() {
  const counts = new Map<string, number>();
  return (chapterId: string) => {
    const count = counts.get(chapterId) ?? 0;
    counts.set(chapterId, count + 1);
    return count === 0 ? chapterId : `${chapterId} ${count}`;
  };
}

/** Lays the steps over a plan, also over one that is newer than the plan they were made for. */
export const withPlanEdits = <Plan extends Syllabus>(plan: Plan, edits: readonly PlanEdit[]): Plan => ({
  ...plan,
  periods: edits.reduce<Syllabus>(withPlanEdit, plan).periods,
});

function withPlanEdit(plan: Syllabus, edit: PlanEdit): Syllabus {
  switch (edit.kind) {
    case 'add':
      return getSyllabusChapterIds(plan).includes(edit.chapterId)
        ? plan
        : withAddedChapterPlan(plan, edit.chapterId, edit.duration, fitPeriod(plan, edit.period));
    case 'remove':
      return withRemovedChapterPlan(plan, edit.chapterId);
    case 'change duration':
      return withChangedChapterPlan(plan, edit.chapterId, edit.duration);
    case 'move':
      return withMovedPlan(plan, edit);
  }
}

/** A colleague's plan may have fewer periods. */
const fitPeriod = ({ periods }: Syllabus, period: number) => Math.min(period, periods.length - 1);

function withMovedPlan(plan: Syllabus, { plan: key, period, followers }: PlanEdit & { kind: 'move' }): Syllabus {
  const getKey = createKeys();
  const keyed = plan.periods.map(({ chapterPlans }) =>
    chapterPlans.map((chapterPlan) => ({ key: getKey(chapterPlan.chapterId), chapterPlan })),
  );
  const moved = keyed.flat().find((one) => one.key === key);
  if (!moved) return plan;
  const periods = keyed.map((plans) => plans.filter((one) => one !== moved));
  const target = periods[fitPeriod(plan, period)] ?? [];
  const next = followers.map((follower) => target.findIndex((one) => one.key === follower)).find((index) => index >= 0);
  target.splice(next ?? target.length, 0, moved);
  return withUpdatedPeriods(
    plan,
    periods.map((plans) => plans.map(({ chapterPlan }) => chapterPlan)),
  );
}

const getContent = ({ periods }: Pick<Syllabus, 'periods'>) =>
  periods.map(({ chapterPlans }) => chapterPlans.map(({ chapterId, duration }) => [chapterId, duration ?? null]));

/** Whether both plan the same chapters in the same order, with the same numbers of classes. */
export const isSamePlan = (one: Pick<Syllabus, 'periods'>, other: Pick<Syllabus, 'periods'>) =>
  isEqual(getContent(one), getContent(other));
