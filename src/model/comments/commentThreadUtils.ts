import { uuidOf } from '@/common/uuidOf';
import type { User } from '@/model/models/User';
import type { CommentDraft, CommentThreadData } from '@/model/records/materials';
import { tagSetKey } from '@/model/tags/tagSetKey';
import { uuid } from '@/platform/random';

export interface NewCommentData extends CommentDraft {
  id: string;
  commentThreadsResourceId: string;
  syllabusId: string;
}

/** What somebody has done to one comment: they have written `text` or, if it is null, deleted the comment. */
export type CommentStep = Omit<NewCommentData, 'text'> & { text: string | null };

/** The id is made on the device: it names the comment in the request that saves it. */
export function createComment(comment: Omit<NewCommentData, 'id'>): NewCommentData {
  const { commentThreadsResourceId, studentGroupTagIds, text, syllabusId, studentGroupId } = comment;
  return { id: uuid(), commentThreadsResourceId, studentGroupTagIds, text, syllabusId, studentGroupId };
}

/** Makes a changed text a new comment: under its old id it would replace what the class can already read. */
export const makeNext = (comment: NewCommentData): NewCommentData => ({ ...comment, id: uuidOf(comment.id) });

/** The school may drop the spaces around a text. */
export const isSameText = (one: string, other: string) => one.trim() === other.trim();

type ThreadKey = Pick<CommentThreadData, 'commentThreadsResourceId' | 'studentGroupId' | 'studentGroupTagIds'>;

/** A commented material has one thread for each class. Older threads have only the tags of their class, not its id. */
export function checkCommentThreadMatchesStudentGroupAndResource(
  thread: ThreadKey,
  commentThreadsResourceId: string,
  studentGroupTagIds: readonly string[] | null | undefined,
  studentGroupId: string | null | undefined,
) {
  if (thread.commentThreadsResourceId !== commentThreadsResourceId) return false;
  if (thread.studentGroupId && studentGroupId) return thread.studentGroupId === studentGroupId;
  return tagSetKey(thread.studentGroupTagIds) === tagSetKey(studentGroupTagIds);
}

export function selectCommentThread<Thread extends ThreadKey>(
  threads: readonly Thread[],
  studentGroupId: string | null | undefined,
  studentGroupTagIds: readonly string[] | null | undefined,
  commentThreadsResourceId: string,
) {
  return threads.find((thread) =>
    checkCommentThreadMatchesStudentGroupAndResource(
      thread,
      commentThreadsResourceId,
      studentGroupTagIds,
      studentGroupId,
    ),
  );
}

/** Teachers may also delete what others wrote, but not what another teacher of their syllabi wrote. */
export function canDeleteComment(
  authorId: string,
  user: User,
  teachersByMembershipId: Readonly<Record<string, unknown>>,
) {
  return authorId === user.membershipId || (user.isTeacher() && !(authorId in teachersByMembershipId));
}
