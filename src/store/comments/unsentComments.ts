import { mapValues, omit } from 'es-toolkit';
import { changeEntry, filterEntries } from '@/common/changes';
import { isSameText, makeNext, type NewCommentData } from '@/model/comments/commentThreadUtils';
import type { CommentData } from '@/model/records/materials';
import type { AppAction } from '../actionTable';

/** Keyed by comment id: what stands in the comment fields, not sent yet, or sent without an answer from the school. */
type UnsentComments = Record<string, NewCommentData>;

export function unsentComments(state: UnsentComments = {}, action: AppAction): UnsentComments {
  switch (action.type) {
    case 'COMMENT_KEPT':
      return { ...state, [action.comment.id]: action.comment };
    case 'COMMENT_FORGOTTEN':
      return changeEntry<NewCommentData>(state, action.commentId, () => undefined);
    case 'CREATE_COMMENT_SUCCESS':
      return beginAnew(state, action.createdComment);
    case 'COMMENTTHREADSBYRESOURCEIDRESOURCE_FETCH_SUCCESS':
      return action.data.flatMap(({ comments }) => comments).reduce(beginAnew, state);
    default:
      return state;
  }
}

/**
 * Empties the field of a comment that the class can read by now. If the field holds another text, that becomes a new
 * comment.
 */
function beginAnew(state: UnsentComments, { commentId, text }: CommentData): UnsentComments {
  const held = state[commentId];
  if (!held) return state;
  const others = omit(state, [commentId]);
  const next = makeNext(held);
  return isSameText(held.text, text) ? others : { ...others, [next.id]: next };
}

/** Earlier versions also kept comments that the school had ("accepted"), or that were taken back ("givenUp"). */
type StoredComment = NewCommentData & { status?: 'sending' | 'failed' | 'accepted' | 'givenUp' };

export const restoreComments = (stored: Record<string, StoredComment>): UnsentComments =>
  mapValues(
    filterEntries(stored, ({ status }) => status !== 'accepted' && status !== 'givenUp'),
    ({ status: _, ...comment }) => comment,
  );
