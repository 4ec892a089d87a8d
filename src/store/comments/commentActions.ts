import type { NewCommentData } from '@/model/comments/commentThreadUtils';
import type { CommentData } from '@/model/records/materials';

type One = { data: { commentId: string; commentThreadsResourceId: string; syllabusId: string } };

export interface CommentActions {
  /** The comment stands in its field until the school is known to have it. */
  COMMENT_KEPT: { comment: NewCommentData };
  /** The comment has left its field: the class has it, or its writer has deleted the text. */
  COMMENT_FORGOTTEN: { commentId: string };
  CREATE_COMMENT_SUCCESS: { commentToCreate: NewCommentData; createdComment: CommentData };
  DELETE_COMMENT_SUCCESS: One & { params: { syllabusId: string } };
}
