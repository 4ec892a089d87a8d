import { omit } from 'es-toolkit';
import { changeEntries, changeEntry } from '@/common/changes';
import type { NewCommentData } from '@/model/comments/commentThreadUtils';
import type { CommentThreadData } from '@/model/records/materials';
import type { AppAction } from '../actionTable';

/** A comment from its press, or from when its writer left it, until it is settled whether the school has it. */
export interface UnsentComment extends NewCommentData {
  status:
    | 'sending'
    /** It stands in its field again, and only a press sends it. After a failure the school may have it all the same. */
    | 'failed'
    /** The school has it. A lost request with an older text may yet undo that. */
    | 'accepted'
    /** Its writer has emptied the field. A lost request may yet bring it. */
    | 'givenUp';
}

/** By comment. */
type UnsentComments = Record<string, UnsentComment>;

export function unsentComments(state: UnsentComments = {}, action: AppAction): UnsentComments {
  const change = (id: string, status: UnsentComment['status']) =>
    changeEntry(state, id, (held) => held && { ...held, status });
  switch (action.type) {
    case 'CREATE_COMMENT_REQUESTED':
      return { ...state, [action.comment.id]: { ...action.comment, status: 'sending' } };
    case 'COMMENT_LEFT':
      return { ...state, [action.comment.id]: { ...action.comment, status: 'failed' } };
    case 'CREATE_COMMENT_SUCCESS':
      return change(action.commentToCreate.id, 'accepted');
    case 'CREATE_COMMENT_ERROR':
      return change(action.comment.id, 'failed');
    case 'DELETE_COMMENT_SUCCESS':
    case 'COMMENT_GIVEN_UP':
      return change(action.data.commentId, 'givenUp');
    case 'COMMENT_SETTLED':
      return omit(state, [action.commentId]);
    case 'COMMENTTHREADSBYRESOURCEIDRESOURCE_FETCH_SUCCESS':
      return changeEntries(state, (held) =>
        held.status === 'failed' && hasComment(action.data, held) ? { ...held, status: 'accepted' } : held,
      );
    default:
      return state;
  }
}

const hasComment = (threads: readonly CommentThreadData[], { id, text }: NewCommentData) =>
  threads.some(({ comments }) => comments.some((one) => one.commentId === id && one.text === text));

/** As a later run or session finds them: nobody hears any more what became of a request. */
export const endSending = (state: UnsentComments): UnsentComments =>
  changeEntries(state, (held) => (held.status === 'sending' ? { ...held, status: 'failed' } : held));
