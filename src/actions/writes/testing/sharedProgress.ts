import { find } from '@/actions/testing/openAs';
import { chapterProgressStatus, type ProgressStatus, type ProgressStep } from '@/model/syllabi/chapterProgressUtils';
import type { Part, SharedThing } from './SharedThing';

const { NOT_STARTED, CHECK_IN, CHECKOUT } = chapterProgressStatus;

/** Two teachers say how far each of two classes is with six chapters. */
export const sharedProgress: SharedThing<'chapterProgress'> = {
  kind: 'chapterProgress',
  usernames: ['caio', 'rosa'],
  paths: ['/summaries-for-me', '/chapters/progress'],
  open({ school: { state } }) {
    const syllabus = find(state.syllabi, { display_name: 'Ciências 6º ano' });
    const groups = ['6º A', '6º B'].map((name) => find(state.studentGroups, { name }));
    const chapters = syllabus.periods.flatMap(({ chapter_plans }) => chapter_plans).slice(0, 6);
    state.chapterProgress = [];
    // The devices ask for 2024, the year of `makeInterval`: the school must have an interval in that year.
    for (const one of state.intervals) one.start_date = '2024-01-01T00:00:00Z';
    const parts = chapters.flatMap(({ chapter_id: chapterId }) =>
      groups.map(({ id: studentGroupId, tag_ids: tagIds }): Part<ProgressStep> => {
        const getStatus = (): ProgressStatus => {
          const held = state.chapterProgress.find(
            (one) => one.chapter_id === chapterId && one.student_group_id === studentGroupId,
          );
          return held?.check_out_date ? CHECKOUT : held?.check_in_date ? CHECK_IN : NOT_STARTED;
        };
        return {
          choose({ pick }) {
            const status = pick([NOT_STARTED, CHECK_IN, CHECKOUT]);
            const step = { chapterId, studentGroupId, tagIds, status, seen: getStatus() };
            return { value: `${status}`, steps: [step] };
          },
          read: () => `${getStatus()}`,
        };
      }),
    );
    return { id: syllabus.id, parts };
  },
};
