import type { Member } from '@/model/records/people';
import { makeSyllabus } from '@/model/syllabi/fixtures';
import type { AppAction } from '../actionTable';
import { fetchOf, play } from '../fixtures';

const member = (membershipId: string, fields: Partial<Member> = {}): Member => ({
  membershipId,
  isDeleted: false,
  name: membershipId,
  roles: ['teacher'],
  tagIds: [],
  studentGroupIds: [],
  isActivated: true,
  ...fields,
});

test('the teachers of all syllabi are known, each once, and no one else in them', () => {
  const syllabi = fetchOf('syllabiResource', {});
  const lists = [[member('rui'), member('guest', { roles: ['coordinator'] })], [member('rui')]];
  const first = play(syllabi.done(lists.map((teachers) => makeSyllabus({ teachers }))));
  expect(Object.keys(first.teachers)).toEqual(['rui']);
  const second = play(syllabi.done([makeSyllabus({ teachers: [member('rui')] })]), first);
  expect(second.teachers).toBe(first.teachers);
});

test('an edited member changes where members are listed, and a list on its way is fetched anew', () => {
  const staff = fetchOf('allTeachersAndCoordinatorsResource', {});
  const students = fetchOf('allStudentsResource', {});
  const edited: AppAction = {
    type: 'MEMBERSHIP_UPDATED_SUCCESS',
    membership: member('ana', { name: 'Ana Lima', username: 'other' }),
    params: {},
  };
  const listed = play([...staff.done({ ana: member('ana') }), ...students.done([member('ana')])]);
  const state = play([edited], listed);
  expect(state.allTeachersAndCoordinatorsResource.data).toEqual({ ana: member('ana', { name: 'Ana Lima' }) });
  expect(state.allStudentsResource.all?.data).toEqual([member('ana', { name: 'Ana Lima' })]);
  const pending = play([staff.request, students.request]);
  const after = play([edited], pending);
  expect([after.allTeachersAndCoordinatorsResource, after.allStudentsResource.all]).toEqual([
    { status: 'initial' },
    { status: 'initial' },
  ]);
});

test('classmates that could not be fetched are fetched again', () => {
  const received: AppAction = { type: 'CLASSMATES_FETCH_REMOTE_SUCCESS', classmates: [member('bia')] };
  const asked: AppAction = { type: 'CLASSMATES_FETCH_REMOTE_REQUESTED' };
  const failed: AppAction = { type: 'CLASSMATES_FETCH_REMOTE_FAILED', error: null };
  expect(play([asked, received]).classmates).toEqual({
    fetched: true,
    loading: false,
    error: false,
    objects: { bia: member('bia') },
  });
  expect(play([received, asked, failed]).classmates).toEqual({
    fetched: false,
    loading: false,
    error: true,
    objects: {},
  });
});
