import { User } from '@/model/models/User';
import { canDeleteComment, createComment, selectCommentThread } from './commentThreadUtils';

const resource = { commentThreadsResourceId: 'r1' };

it.each([
  ['the class, whatever the tags', { studentGroupId: 'g1', studentGroupTagIds: ['x'] }, 'g1', ['a'], true],
  ['another class with the same tags', { studentGroupId: 'g2', studentGroupTagIds: ['a'] }, 'g1', ['a'], false],
  ['older threads by tags', { studentGroupTagIds: ['b', 'a', 'a'] }, 'g1', ['a', 'b'], true],
  ['fewer tags', { studentGroupTagIds: ['a'] }, undefined, ['a', 'b'], false],
  ['a thread without tags', {}, undefined, [], true],
  ['another resource', { commentThreadsResourceId: 'r2', studentGroupId: 'g1' }, 'g1', [], false],
])('matches %s', (_, fields, groupId, tagIds, matches) => {
  const thread = { ...resource, ...fields };
  expect(selectCommentThread([thread, { ...thread }], groupId, tagIds, 'r1')).toBe(matches ? thread : undefined);
});

it('lets teachers delete what others wrote, except for other teachers', () => {
  const teachers = { me: {}, colleague: {} };
  const mayDelete = (role: 'teacher' | 'coordinator') =>
    ['me', 'colleague', 'student'].map((author) =>
      canDeleteComment(author, new User({ membershipId: 'me', roles: [role] }), teachers),
    );
  expect(mayDelete('teacher')).toEqual([true, false, true]);
  expect(mayDelete('coordinator')).toEqual([true, false, false]);
});

it('gives each new comment an id of its own', () => {
  const draft = { ...resource, syllabusId: 's1', studentGroupTagIds: [], text: ' Oi ' };
  expect(createComment(draft)).toMatchObject(draft);
  expect(createComment(draft).id).not.toBe(createComment(draft).id);
});
