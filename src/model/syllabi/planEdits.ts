import { isEqual } from 'es-toolkit';
import type { Syllabus } from '@/model/records/syllabus';
import {
  allPlans,
  createKeys,
  withAddedChapterPlan,
  withChangedChapterPlan,
  withRemovedChapterPlan,
  withUpdatedPeriods,
} from './chapterPlans';

/**
 * A step of somebody who plans. It names chapters and not positions, since a colleague may change the same plan
 * meanwhile. `plan` and `followers` are keys of planned chapters. Periods count from 0.
 */
export type PlanEdit =
  | { kind: 'add'; chapterId: string; duration: number | null; period: number }
  /** `left` is how many times the chapter is still planned afterwards: so the step, done twice, removes only one. */
  | { kind: 'remove'; plan: string; chapterId: string; left: number }
  | { kind: 'change duration'; plan: string; duration: number | null }
  /** `followers` are the chapters that come after the moved one in its new period, the nearest first. */
  | { kind: 'move'; plan: string; period: number; followers: readonly string[] };

/** Applies the steps to a plan, which may have changed since the steps were made. */
export const withPlanEdits = <Plan extends Syllabus>(plan: Plan, edits: readonly PlanEdit[]): Plan => ({
  ...plan,
  periods: edits.reduce<Syllabus>(withPlanEdit, plan).periods,
});

function withPlanEdit(plan: Syllabus, edit: PlanEdit): Syllabus {
  switch (edit.kind) {
    case 'add':
      return countPlans(plan, edit.chapterId) > 0
        ? plan
        : withAddedChapterPlan(plan, edit.chapterId, edit.duration, fitPeriod(plan, edit.period));
    case 'remove':
      return countPlans(plan, edit.chapterId) > edit.left ? withRemovedChapterPlan(plan, edit.plan) : plan;
    case 'change duration':
      return withChangedChapterPlan(plan, edit.plan, edit.duration);
    case 'move':
      return withMovedPlan(plan, edit);
  }
}

export const countPlans = (plan: Pick<Syllabus, 'periods'>, id: string) =>
  allPlans(plan).filter(({ chapterId }) => chapterId === id).length;

/** The last period stands in for one that a colleague has removed. */
const fitPeriod = ({ periods }: Syllabus, period: number) => Math.min(period, periods.length - 1);

const keyPlans = ({ periods }: Pick<Syllabus, 'periods'>) => {
  const getKey = createKeys();
  return periods.map(({ chapterPlans }) =>
    chapterPlans.map((chapterPlan) => ({ key: getKey(chapterPlan.chapterId), chapterPlan })),
  );
};

function withMovedPlan(plan: Syllabus, { plan: key, period, followers }: PlanEdit & { kind: 'move' }): Syllabus {
  const keyed = keyPlans(plan);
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

/** Finds by its key where a planned chapter stands. */
export function locatePlan(plan: Pick<Syllabus, 'periods'>, key: string) {
  const periods = keyPlans(plan).map((plans) => ({ plans, place: plans.findIndex((one) => one.key === key) }));
  const period = periods.findIndex(({ place }) => place >= 0);
  const { plans = [], place = 0 } = periods[period] ?? {};
  const found = plans[place];
  return (
    found && {
      period,
      duration: found.chapterPlan.duration ?? null,
      previous: plans[place - 1]?.key ?? null,
      followers: plans.slice(place + 1).map((one) => one.key),
    }
  );
}

const getContent = ({ periods }: Pick<Syllabus, 'periods'>) =>
  periods.map(({ chapterPlans }) => chapterPlans.map(({ chapterId, duration }) => [chapterId, duration ?? null]));

/** Whether both plan the same chapters in the same order, with the same numbers of lessons. */
export const isSamePlan = (one: Pick<Syllabus, 'periods'>, other: Pick<Syllabus, 'periods'>) =>
  isEqual(getContent(one), getContent(other));

/**
 * Leaves out steps that were taken back, or that change nothing: they could only undo a colleague's changes. The steps
 * that remain do no harm to a plan that has them already.
 */
export function getLastingEdits(plan: Syllabus, edits: readonly PlanEdit[]): readonly PlanEdit[] {
  const after = withPlanEdits(plan, edits);
  const lasting: PlanEdit[] = [];
  let present = plan;
  for (const edit of settle(plan, after, edits)) {
    const next = withPlanEdit(present, edit);
    if (isSamePlan(next, present)) continue;
    lasting.push(edit);
    present = next;
  }
  // A chapter that is planned twice may get another key when it is moved. If the lasting steps then lead to another
  // plan, all steps are kept.
  const isEnough = [plan, after].every((one) => isSamePlan(withPlanEdits(one, lasting), after));
  return isEnough ? lasting : edits;
}

/**
 * The steps that have added or removed a chapter for good, then steps that bring each chapter to its final place and
 * duration. These begin with the last chapter: a move puts its chapter before the next one, which must be in place.
 */
function settle(plan: Syllabus, after: Syllabus, edits: readonly PlanEdit[]): PlanEdit[] {
  const hasLasted = (edit: PlanEdit) => {
    if (edit.kind !== 'add' && edit.kind !== 'remove') return false;
    const more = countPlans(after, edit.chapterId) - countPlans(plan, edit.chapterId);
    return edit.kind === 'add' ? more > 0 : more < 0;
  };
  const moved = edits.flatMap((edit) => (edit.kind === 'move' ? edit.plan : edit.kind === 'add' ? edit.chapterId : []));
  const keys = keyPlans(after).flatMap((plans) => plans.map(({ key }) => key));
  const places = keys.toReversed().flatMap((key): PlanEdit[] => {
    const { duration = null, period = 0, followers = [] } = locatePlan(after, key) ?? {};
    const change: PlanEdit = { kind: 'change duration', plan: key, duration };
    return moved.includes(key) ? [change, { kind: 'move', plan: key, period, followers }] : [change];
  });
  return [...edits.filter(hasLasted), ...places];
}
