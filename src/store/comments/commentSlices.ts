import { changeEntry, changeItems } from '@/common/changes';
import { keyedResourceReducer } from '@/data/resources/state/resourceReducer';
import { type ResourceState, writeData } from '@/data/resources/state/resourceState';
import { selectCommentThread } from '@/model/comments/commentThreadUtils';
import type { CommentData, CommentThreadData } from '@/model/records/materials';
import { tagSetKey } from '@/model/tags/tagSetKey';
import type { AppAction } from '../actionTable';
import { unsentComments } from './unsentComments';

type Threads = Record<string, ResourceState<CommentThreadData[]>>;

const changeThreads = (state: Threads, key: string, change: (threads: CommentThreadData[]) => CommentThreadData[]) =>
  changeEntry(state, key, (entry) => entry && writeData(entry, change));

const countShown = (comment?: CommentData) => (comment && !comment.deleted ? 1 : 0);

/** Marks a comment as deleted, and lowers the count of its thread. Done again, this changes nothing more. */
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

/** Keyed by commented material: its threads, with all their comments. */
function commentThreadsByResourceId(state: Threads = {}, action: AppAction): Threads {
  switch (action.type) {
    case 'CREATE_COMMENT_SUCCESS': {
      const { commentToCreate, createdComment } = action;
      const { commentThreadsResourceId: id, studentGroupId, studentGroupTagIds, syllabusId } = commentToCreate;
      return changeThreads(state, id, (threads) => {
        const held = selectCommentThread(threads, studentGroupId, studentGroupTagIds, id);
        const begun = { commentThreadsResourceId: id, studentGroupId, studentGroupTagIds, syllabusId };
        const thread = held ?? { ...begun, totalComments: 0, comments: [] };
        // The thread may show an earlier text of the comment, or that it was deleted. The new text replaces that.
        const before = thread.comments.find(({ commentId }) => commentId === createdComment.commentId);
        const longer = {
          ...thread,
          totalComments: thread.totalComments + countShown(createdComment) - countShown(before),
          comments: before
            ? thread.comments.map((one) => (one === before ? createdComment : one))
            : [createdComment, ...thread.comments],
        };
        return held ? threads.map((one) => (one === held ? longer : one)) : [...threads, longer];
      });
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

/**
 * A class may have two threads on one material: an older one, known by its tags alone, and a newer one, which has the
 * id of the class.
 */
const isSame = (one: CommentThreadData, other: CommentThreadData) =>
  one.commentThreadsResourceId === other.commentThreadsResourceId &&
  (one.studentGroupId ?? null) === (other.studentGroupId ?? null) &&
  tagSetKey(one.studentGroupTagIds) === tagSetKey(other.studentGroupTagIds);

function putThreads(held: CommentThreadData[], fetched: CommentThreadData[]) {
  return [
    ...held.map((thread) => fetched.find((other) => isSame(thread, other)) ?? thread),
    ...fetched.filter((thread) => !held.some((other) => isSame(other, thread))),
  ];
}

export const commentSlices = {
  commentThreadsByResourceId,
  commentThreadsMetadataBySyllabusId,
  unsentComments,
};
