import type { NewCommentData } from '@/model/comments/commentThreadUtils';
import type { CommentData } from '@/model/records/materials';

type One = { data: { commentId: string; commentThreadsResourceId: string; syllabusId: string } };

export interface CommentActions {
  /** It stands in its field until the school is known to have it. */
  COMMENT_KEPT: { comment: NewCommentData };
  /** The field is free again. */
  COMMENT_FORGOTTEN: { commentId: string };
  CREATE_COMMENT_SUCCESS: { commentToCreate: NewCommentData; createdComment: CommentData };
  DELETE_COMMENT_SUCCESS: One & { params: { syllabusId: string } };
}
