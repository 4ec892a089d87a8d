import { requireRecord } from '@/common/invariant';
import type { CommentStep } from '@/model/comments/commentThreadUtils';
import type { Part, SharedThing } from './SharedThing';

const title = 'Ciências 6º ano';
const className = '6º A';
const commentThreadsResourceId = 'material';

/** Two people write comments under the same material, each their own, and take some of them out again. */
export const sharedComments: SharedThing<'comments'> = {
  kind: 'comments',
  isPersonal: true,
  usernames: ['lia', 'davi'],
  paths: ['resource_scope_id', '/comments/'],
  open({ school: { state } }) {
    const syllabus = requireRecord(
      state.syllabi.find(({ display_name }) => display_name === title),
      'There is no such syllabus',
    );
    const group = requireRecord(
      state.studentGroups.find(({ name }) => name === className),
      'There is no such class',
    );
    state.comments = [];
    const place = { commentThreadsResourceId, syllabusId: syllabus.id, studentGroupId: group.id };
    const parts = Array.from({ length: 12 }, (_, index): Part<CommentStep> => {
      const ids = [`comment ${index}`];
      let isOut = false;
      return {
        choose({ below }) {
          const number = below(10);
          const text = number > 2 ? `Comment ${number}` : null;
          // A comment that was taken out stays out, so the next text is a new comment.
          if (text && isOut) ids.push(`comment ${index}, ${ids.length}`);
          isOut = !text;
          return {
            value: `${text}`,
            steps: ids.map((id, at) => ({ ...place, id, text: at < ids.length - 1 ? null : text })),
          };
        },
        read() {
          const held = state.comments.filter(({ comment_id, deleted }) => ids.includes(comment_id) && !deleted);
          return held.map(({ text }) => text).join(' and ') || 'null';
        },
      };
    });
    return { id: commentThreadsResourceId, parts };
  },
};
