import { platformUrl } from '@/common/addresses';
import { path } from '@/data/network/address';
import { commentsAdapter } from '@/model/adapters/commentsAdapter';
import type { NewCommentData } from '@/model/comments/commentThreadUtils';
import type { User } from '@/model/models/User';
import type { CommentData } from '@/model/records/materials';
import type { ActionOf, AppAction } from '@/store/actionTable';
import type { Deferred } from '@/store/deferredActions';
import { ask, tell } from './ask';

export const createCommentRequested = (comment: NewCommentData) =>
  ({ type: 'CREATE_COMMENT_REQUESTED', comment }) as const;

export const createCommentSuccess = (commentToCreate: NewCommentData, createdComment: CommentData) => {
  const { studentGroupTagIds, studentGroupId } = commentToCreate;
  const params = { studentGroupTagIds, studentGroupId };
  return { type: 'CREATE_COMMENT_SUCCESS', commentToCreate, createdComment, params } as const;
};

export const createCommentError = (error: unknown) => ({ type: 'CREATE_COMMENT_ERROR', error }) as const;

export const resetCommentSubmission = () => ({ type: 'RESET_COMMENT_SUBMISSION' }) as const;

/** What a send box hears of its comment. The store knows the success alone. */
export type CommentSubmissionAction = ReturnType<
  | typeof createCommentRequested
  | typeof createCommentSuccess
  | typeof createCommentError
  | typeof resetCommentSubmission
>;

/** Ids of comments whose save failed, by author, place and text. The service may have them all the same. */
const unconfirmedIds = new Map<string, string>();

const keyOf = ({ id: _, ...comment }: NewCommentData, author: User) => JSON.stringify([author.membershipId, comment]);

const addressOf = (syllabusId: string, resourceId: string, commentId: string) =>
  platformUrl + path`/syllabi/${syllabusId}/resource-threads/${resourceId}/comments/${commentId}`;

/** Binds the saving of comments to a send box. Sent again after a failure, the same comment keeps its id. */
export const createSaveCommentMiddleware =
  (dispatch: (action: CommentSubmissionAction) => void, user: User) =>
  async (given: NewCommentData): Promise<void> => {
    const key = keyOf(given, user);
    const comment = { ...given, id: unconfirmedIds.get(key) ?? given.id };
    dispatch(createCommentRequested(comment));
    try {
      const address = addressOf(comment.syllabusId, comment.commentThreadsResourceId, comment.id);
      const reply = await ask(user, address, { method: 'PUT', body: commentsAdapter.toRemote(comment) });
      const created = commentsAdapter.fromRemote(reply);
      unconfirmedIds.delete(key);
      dispatch(createCommentSuccess(comment, created));
    } catch (error) {
      unconfirmedIds.set(key, comment.id);
      dispatch(createCommentError(error));
    }
  };

type CommentToDelete = ActionOf<'DELETE_COMMENT_REQUESTED'>['data'];

/** Resolves with what was asked for, or with the action that told the failure. */
export const deleteComment =
  (data: CommentToDelete): Deferred<Promise<CommentToDelete | AppAction>> =>
  async (dispatch, getState) => {
    const { syllabusId, commentThreadsResourceId, commentId } = data;
    dispatch({ type: 'DELETE_COMMENT_REQUESTED', data });
    try {
      const address = addressOf(syllabusId, commentThreadsResourceId, commentId);
      await tell(getState().user, address, { method: 'DELETE' });
      dispatch({ type: 'DELETE_COMMENT_SUCCESS', data, params: { syllabusId } });
      return data;
    } catch (error) {
      return dispatch({ type: 'DELETE_COMMENT_ERROR', data, error });
    }
  };

export const resetCommentDeletionStatus =
  (commentId: string): Deferred<AppAction> =>
  (dispatch) =>
    dispatch({ type: 'COMMENT_RESET_DELETION_STATUS', commentId });
