import { requireRecord } from '@/common/invariant';
import type { PlanEdit } from '@/model/syllabi/planEdits';
import type { Part, SharedThing } from './SharedThing';

const title = 'Matemática 6º ano';
const chapterIds = Array.from({ length: 12 }, (_, index) => `chapter ${index}`);

/** Two teachers edit a plan: they set how many lessons some chapters take, move others, and add or remove the rest. */
export const sharedPlan: SharedThing<'plan'> = {
  kind: 'plan',
  usernames: ['nara', 'jussara'],
  paths: ['/syllabi?', '/syllabi/'],
  open({ school: { state } }) {
    const plan = requireRecord(
      state.syllabi.find(({ display_name }) => display_name === title),
      'There is no such plan',
    );
    plan.periods = [0, 1, 2].map((period) => ({
      chapter_plans: chapterIds
        .filter((_, index) => index % 3 === period)
        .map((chapter_id) => ({ chapter_id, duration: 4, expected_checkout_date: null })),
    }));
    const find = (id: string) => {
      const period = plan.periods.findIndex((one) => one.chapter_plans.some(({ chapter_id }) => chapter_id === id));
      const found = plan.periods[period]?.chapter_plans.find(({ chapter_id }) => chapter_id === id);
      return found && { period, duration: found.duration };
    };
    const parts: ((id: string) => Part<PlanEdit>)[] = [
      (id) => ({
        choose({ below }) {
          const duration = 1 + below(24);
          return { value: `${duration}`, steps: [{ kind: 'change duration', plan: id, duration }] };
        },
        read: () => `${find(id)?.duration}`,
      }),
      (id) => ({
        choose({ below }) {
          const period = below(3);
          return { value: `${period}`, steps: [{ kind: 'move', plan: id, period, followers: [] }] };
        },
        read: () => `${find(id)?.period}`,
      }),
      (id) => ({
        choose({ pick }) {
          const isPlanned = pick([true, false]);
          const step: PlanEdit = isPlanned
            ? { kind: 'add', chapterId: id, duration: 4, period: 1 }
            : { kind: 'remove', plan: id, chapterId: id, left: 0 };
          return { value: `${isPlanned}`, steps: [step] };
        },
        read: () => `${find(id) !== undefined}`,
      }),
    ];
    return { id: plan.id, parts: chapterIds.flatMap((id, index) => parts[Math.floor(index / 4)]?.(id) ?? []) };
  },
};
