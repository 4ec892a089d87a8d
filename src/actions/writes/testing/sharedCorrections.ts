import { requireRecord } from '@/common/invariant';
import type { CorrectionStep } from '@/model/answers/correctionSteps';
import type { Part, SharedThing } from './SharedThing';

const title = 'Prova: a água';

/**
 * Four answers get a grade from one device and a comment from another. Four more are each graded and handed back by one
 * device alone.
 */
export const sharedCorrections: SharedThing<'corrections'> = {
  kind: 'corrections',
  usernames: ['caio', 'rosa'],
  paths: ['/report', '/feedback'],
  open({ school: { state } }) {
    const exam = requireRecord(
      state.activities.find((one) => one.title === title),
      'There is no such exam',
    );
    state.feedbacks = [];
    const [studentId = ''] = exam.assigned_students;
    const under = (questionId: string) => {
      const answer = { studentId, exerciseId: 'one', questionId };
      return {
        find: () => state.feedbacks.find(({ question_id }) => question_id === questionId),
        grade: (value: string): CorrectionStep => ({ ...answer, field: 'grade', value }),
        comment: (value: string, seen: (string | null)[]): CorrectionStep => ({
          ...answer,
          ...{ field: 'comment', value, seen },
        }),
        publish: (value: boolean): CorrectionStep => ({ ...answer, field: 'published', value }),
      };
    };
    const shared = (questionId: string): Part<CorrectionStep>[] => {
      const { find, grade, comment, publish } = under(questionId);
      const seen: (string | null)[] = [null];
      return [
        {
          choose({ below }) {
            const value = `${below(101)}%`;
            return { value, steps: [grade(value), publish(false)] };
          },
          read: () => `${find()?.grade ?? null}`,
        },
        {
          choose({ below }) {
            const value = `Comment ${below(1000)}`;
            seen.push(value);
            return { value, steps: [comment(value, [...seen]), publish(false)] };
          },
          read: () => `${find()?.comment ?? null}`,
        },
      ];
    };
    const returned = (questionId: string): Part<CorrectionStep> => {
      const { find, grade, publish } = under(questionId);
      let latest = 0;
      return {
        choose({ below, pick }) {
          // Always a new grade: `publish(false)` takes a correction back from the student only if it has changed.
          latest += 1 + below(4);
          const value = `${latest}%`;
          const isReturned = pick([true, false]);
          return { value: `${value} ${isReturned}`, steps: [grade(value), publish(isReturned)] };
        },
        read: () => `${find()?.grade} ${find()?.published}`,
      };
    };
    const parts = [...['a', 'b', 'c', 'd'].flatMap(shared), ...['e', 'f', 'g', 'h'].map(returned)];
    return { id: exam.id, parts };
  },
};
