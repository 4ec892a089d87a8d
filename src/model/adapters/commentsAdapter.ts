import type { CommentData, CommentDraft, CommentThreadData } from '@/model/records/materials';
import { expected, fields, flag, instant, label, listOf, number, optional, stamp, text } from './readers';

export const commentsAdapter = {
  toRemote: ({ text, studentGroupTagIds, studentGroupId }: CommentDraft) => ({
    text,
    student_group_tag_ids: studentGroupTagIds,
    student_group_id: studentGroupId,
  }),

  fromRemote(json: unknown): CommentData {
    const read = fields(json);
    return {
      commentId: read('comment_id', text),
      commentThreadsResourceId: read('resource_thread_scope_id', expected(text)),
      authorId: read('author_id', expected(text)),
      authorName: read('author_name', label),
      authorProfilePictureURI: read('author_profile_picture_uri', optional(text)),
      text: read('text', label),
      createdAt: read('created_at', expected(stamp(instant))),
      updatedAt: read('updated_at', expected(stamp(instant))),
      deleted: read('deleted', flag),
    };
  },
};

export const commentThreadsResourceAdapter = {
  fromRemote(json: unknown): CommentThreadData {
    const read = fields(json);
    return {
      syllabusId: read('resource_thread.syllabus_id', expected(text)),
      commentThreadsResourceId: read('resource_thread.resource_thread_scope_id', text),
      studentGroupTagIds: read('resource_thread.student_group_tag_ids', optional(listOf(text))),
      studentGroupId: read('resource_thread.student_group_id', optional(text)),
      organizationId: read('resource_thread.organization_id', expected(text)),
      totalComments: read('resource_thread.thread_total_comments', optional(number)) ?? 0,
      comments: read('comments', listOf(commentsAdapter.fromRemote)),
    };
  },
};
