import { requireRecord } from '@/common/invariant';
import type { CommentStep } from '@/model/comments/commentThreadUtils';
import type { Part, SharedThing } from './SharedThing';

const title = 'Ciências 6º ano';
const className = '6º A';
const commentThreadsResourceId = 'material';

/** Under one material each writes comments of their own, and takes some of them out. */
export const sharedComments: SharedThing<'comments'> = {
  kind: 'comments',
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
      const id = `comment ${index}`;
      return {
        choose({ below }) {
          const number = below(10);
          const text = number > 2 ? `Comment ${number}` : null;
          return { value: `${text}`, steps: [{ ...place, id, text }] };
        },
        read() {
          const held = state.comments.find(({ comment_id }) => comment_id === id);
          return `${held && !held.deleted ? held.text : null}`;
        },
      };
    });
    return { id: commentThreadsResourceId, parts };
  },
};
