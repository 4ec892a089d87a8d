import type { NewCommentData } from '@/model/comments/commentThreadUtils';
import type { CommentData } from '@/model/records/materials';

type One = { data: { commentId: string; commentThreadsResourceId: string; syllabusId: string } };

export interface CommentActions {
  CREATE_COMMENT_SUCCESS: {
    commentToCreate: NewCommentData;
    createdComment: CommentData;
    params: Pick<NewCommentData, 'studentGroupTagIds' | 'studentGroupId'>;
  };
  DELETE_COMMENT_REQUESTED: One;
  DELETE_COMMENT_SUCCESS: One & { params: { syllabusId: string } };
  DELETE_COMMENT_ERROR: One & { error: unknown };
  COMMENT_RESET_DELETION_STATUS: { commentId: string };
}
