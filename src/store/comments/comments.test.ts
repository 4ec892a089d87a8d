import type { CommentData, CommentThreadData } from '@/model/records/materials';
import type { AppAction } from '../actionTable';
import { fetchOf, play } from '../fixtures';

const comment = (commentId: string): CommentData => ({
  commentId,
  commentThreadsResourceId: 'material',
  authorId: 'ana',
  authorName: 'Ana',
  text: 'Oi',
  createdAt: new Date(0),
  updatedAt: new Date(0),
  deleted: false,
});
const thread = (studentGroupId: string, totalComments: number, ...ids: string[]): CommentThreadData => ({
  syllabusId: 's1',
  commentThreadsResourceId: 'material',
  studentGroupId,
  organizationId: 'school',
  totalComments,
  comments: ids.map(comment),
});

const ofMaterial = fetchOf('commentThreadsByResourceIdResource', {
  syllabusId: 's1',
  commentThreadsResourceId: 'material',
});
const ofSyllabus = fetchOf('commentThreadsMetadataBySyllabusIdResource', { syllabusId: 's1' });
const read = (state: ReturnType<typeof play>) =>
  [state.commentThreadsByResourceId.material, state.commentThreadsMetadataBySyllabusId.s1].map((resource) =>
    resource?.data?.map(({ studentGroupId, totalComments, comments }) => [
      studentGroupId,
      totalComments,
      comments.map(({ commentId, text }) => (text === 'Deletado' ? `(${commentId})` : commentId)).join(' '),
    ]),
  );
const before = play([
  ...ofSyllabus.done([thread('7A', 7, 'a5')]),
  ...ofMaterial.done([thread('7A', 2, 'a2', 'a1'), thread('7B', 1, 'b1')]),
]);

test('the fetched threads of a material take their places in the list of the syllabus', () => {
  expect(read(before)[1]).toEqual([
    ['7A', 2, 'a2 a1'],
    ['7B', 1, 'b1'],
  ]);
});

test('a new comment stands first in the thread of its class alone', () => {
  const commentToCreate = { id: 'a3', commentThreadsResourceId: 'material', syllabusId: 's1', text: 'Oi' };
  const inClass = { ...commentToCreate, studentGroupId: '7A' };
  const created: AppAction = {
    type: 'CREATE_COMMENT_SUCCESS',
    commentToCreate: inClass,
    createdComment: comment('a3'),
  };
  // The comment arrives a second time, as it does when its writer has corrected it.
  expect(read(play([created, created], before))[0]).toEqual([
    ['7A', 3, 'a3 a2 a1'],
    ['7B', 1, 'b1'],
  ]);
});

test('a deleted comment counts no more in its thread, once', () => {
  const data = { commentId: 'a1', commentThreadsResourceId: 'material', syllabusId: 's1' };
  const deleted: AppAction = { type: 'DELETE_COMMENT_SUCCESS', data, params: { syllabusId: 's1' } };
  const after = play([deleted, deleted], before);
  const threads = [
    ['7A', 1, 'a2 (a1)'],
    ['7B', 1, 'b1'],
  ];
  expect(read(after)).toEqual([threads, threads]);
});
