import type { NewCommentData } from '@/model/comments/commentThreadUtils';
import type { CommentData } from '@/model/records/materials';

type One = { data: { commentId: string; commentThreadsResourceId: string; syllabusId: string } };

export interface CommentActions {
  /** Its writer has gone before sending it. */
  COMMENT_LEFT: { comment: NewCommentData };
  CREATE_COMMENT_REQUESTED: { comment: NewCommentData };
  CREATE_COMMENT_SUCCESS: { commentToCreate: NewCommentData; createdComment: CommentData };
  CREATE_COMMENT_ERROR: { comment: NewCommentData };
  /** Its writer has emptied the field where it was waiting. */
  COMMENT_GIVEN_UP: { data: { commentId: string } };
  /** No request can change any more what the school has of it. */
  COMMENT_SETTLED: { commentId: string };
  DELETE_COMMENT_SUCCESS: One & { params: { syllabusId: string } };
}
