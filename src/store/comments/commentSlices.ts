import { omit } from 'es-toolkit';
import { changeEntry, changeItems } from '@/common/changes';
import { keyedResourceReducer } from '@/data/resources/state/resourceReducer';
import { changeData, type ResourceState } from '@/data/resources/state/resourceState';
import { checkCommentThreadMatchesStudentGroupAndResource } from '@/model/comments/commentThreadUtils';
import type { CommentThreadData } from '@/model/records/materials';
import type { AppAction } from '../actionTable';

type Threads = Record<string, ResourceState<CommentThreadData[]>>;

const changeThreads = (state: Threads, key: string, change: (threads: CommentThreadData[]) => CommentThreadData[]) =>
  changeEntry(state, key, (entry) => entry && changeData(entry, change));

/** Only the thread that shows the comment counts one fewer, and only the first time. */
const markAsDeleted = (commentId: string) => (threads: CommentThreadData[]) =>
  changeItems(threads, (thread) => {
    const comments = changeItems(thread.comments, (comment) =>
      comment.commentId === commentId && !comment.deleted ? { ...comment, deleted: true, text: 'Deletado' } : comment,
    );
    return comments === thread.comments ? thread : { ...thread, comments, totalComments: thread.totalComments - 1 };
  });

const fetchedByResource = keyedResourceReducer(
  'commentThreadsByResourceIdResource',
  ({ commentThreadsResourceId }) => commentThreadsResourceId,
);

/** The threads of one commented material, whole. */
function commentThreadsByResourceId(state: Threads = {}, action: AppAction): Threads {
  switch (action.type) {
    case 'CREATE_COMMENT_SUCCESS': {
      const { createdComment, params } = action;
      const { commentThreadsResourceId: id } = createdComment;
      const isMeant = (thread: CommentThreadData) =>
        checkCommentThreadMatchesStudentGroupAndResource(thread, id, params.studentGroupTagIds, params.studentGroupId);
      return changeThreads(state, id, (threads) =>
        changeItems(threads, (thread) =>
          isMeant(thread)
            ? { ...thread, totalComments: thread.totalComments + 1, comments: [createdComment, ...thread.comments] }
            : thread,
        ),
      );
    }
    case 'DELETE_COMMENT_SUCCESS':
      return changeThreads(state, action.data.commentThreadsResourceId, markAsDeleted(action.data.commentId));
    default:
      return fetchedByResource(state, action);
  }
}

const fetchedBySyllabus = keyedResourceReducer(
  'commentThreadsMetadataBySyllabusIdResource',
  ({ syllabusId }) => syllabusId,
);

/** The threads of a syllabus, each with its latest comments. */
function commentThreadsMetadataBySyllabusId(state: Threads = {}, action: AppAction): Threads {
  switch (action.type) {
    case 'COMMENTTHREADSBYRESOURCEIDRESOURCE_FETCH_SUCCESS':
      return changeEntry(state, action.params.syllabusId, (entry) => {
        if (!entry?.data) return entry;
        return { ...entry, data: putThreads(entry.data, action.data), lastUpdated: new Date().toISOString() };
      });
    case 'DELETE_COMMENT_SUCCESS':
      return changeThreads(state, action.params.syllabusId, markAsDeleted(action.data.commentId));
    default:
      return fetchedBySyllabus(state, action);
  }
}

function putThreads(held: CommentThreadData[], fetched: CommentThreadData[]) {
  const isSame = (one: CommentThreadData, other: CommentThreadData) =>
    checkCommentThreadMatchesStudentGroupAndResource(
      one,
      other.commentThreadsResourceId,
      other.studentGroupTagIds,
      other.studentGroupId,
    );
  return [
    ...held.map((thread) => fetched.find((other) => isSame(thread, other)) ?? thread),
    ...fetched.filter((thread) => !held.some((other) => isSame(other, thread))),
  ];
}

type DeletionStatus = 'REQUESTED' | 'SUCCESS' | 'ERROR';

/** By comment. */
function commentDeletionStatus(state: Record<string, DeletionStatus> = {}, action: AppAction) {
  switch (action.type) {
    case 'DELETE_COMMENT_REQUESTED':
      return { ...state, [action.data.commentId]: 'REQUESTED' as const };
    case 'DELETE_COMMENT_SUCCESS':
      return { ...state, [action.data.commentId]: 'SUCCESS' as const };
    case 'DELETE_COMMENT_ERROR':
      return { ...state, [action.data.commentId]: 'ERROR' as const };
    case 'COMMENT_RESET_DELETION_STATUS':
      return action.commentId in state ? omit(state, [action.commentId]) : state;
    default:
      return state;
  }
}

export const commentSlices = {
  commentDeletionStatus,
  commentThreadsByResourceId,
  commentThreadsMetadataBySyllabusId,
};
