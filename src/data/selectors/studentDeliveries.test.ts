import { keyById } from '@/common/keyById';
import { makeActivity } from '@/model/activities/fixtures';
import { makeMember } from '@/model/students/fixtures';
import { makeInterval, makeStudentGroup, makeSyllabus } from '@/model/syllabi/fixtures';
import { fetchOf, makeUser, play } from '@/store/fixtures';
import { getStudentSyllabusActivitiesResourceSelector } from './activities';
import {
  getStudentWithDeliveriesBySyllabusIdResourceSelector,
  getStudentWithHomeworksBySyllabusIdResourceSelector,
} from './deliveriesBySyllabus';
import { getSyllabusStudentsWithRecentActivityDeliveriesByStudentGroupIdResourceSelector } from './studentDeliveries';

const inDays = (days: number) => new Date(Date.now() + days * 86_400_000);
const lastYear = makeInterval({ startDate: inDays(-700), endDate: inDays(-350) });
const thisYear = makeInterval({
  displayName: 'now',
  startDate: inDays(-350),
  endDate: inDays(10),
  syllabusIds: ['other'],
});
const assigned = { delivered: ['bia'], notDelivered: ['ana'] };
const activity = (id: string, from: number, to: number, fields = {}) =>
  makeActivity({
    id,
    syllabusId: 's1',
    startDate: inDays(from),
    endDate: inDays(to),
    hasExceededDeadline: to < 0,
    assignedStudentsByDeliveryInfo: assigned,
    ...fields,
  });
const activities = [
  activity('over', -9, -5),
  activity('long over', -90, -61),
  activity('open', -2, 3),
  activity('to come', 2, 3),
  activity('over draft', -9, -5, { isDraft: true }),
  activity('exam', -9, -5, { type: 'exam' }),
  makeActivity({ id: 'printed', syllabusId: 's1', googleDriveUri: 'x', assignedStudentsByDeliveryInfo: assigned }),
];
const periods = [{ chapterPlans: [{ chapterId: 'c' }] }];
const state = {
  ...play([
    { type: 'LOGIN_SUCCESS', data: makeUser({ roles: ['coordinator'] }) },
    ...fetchOf('activitiesResource', { syllabusInterval: lastYear }).done(keyById(activities)),
    ...fetchOf('syllabiResource', {}).done([makeSyllabus({ studentGroupIds: ['g1'], periods })]),
    ...fetchOf('syllabusIntervalsResource', {}).done([lastYear, thisYear]),
    ...fetchOf('subjectsResource', {}).done({}),
    ...fetchOf('tagsResource', {}).done({}),
    ...fetchOf('organizationStudentGroupsResource', {}).done([makeStudentGroup()]),
    ...fetchOf('students', {}).done([
      makeMember('ana', { studentGroupIds: ['g1'] }),
      makeMember('bia', { studentGroupIds: ['g1'] }),
    ]),
  ]),
  connectionStatus: { isOnline: true },
};

test('of late, a student had what ended within 60 days, and what is open now', () => {
  const select = getSyllabusStudentsWithRecentActivityDeliveriesByStudentGroupIdResourceSelector(lastYear, 's1');
  expect(select(state).data?.get('g1')).toMatchObject([
    { name: 'ana', notDeliveredHomeworkIds: ['over', 'exam'], notFinishedHomeworkIds: ['open'] },
    { name: 'bia', deliveredHomeworkIds: ['over', 'exam'], notFinishedHomeworkIds: ['open'] },
  ]);
});

test('drafts and printed activities are no student’s', () => {
  const select = getStudentSyllabusActivitiesResourceSelector(lastYear, 's1', 'wholeYear', 'ana');
  expect(select(state).data?.map(({ id }) => id)).toEqual(['over', 'long over', 'open', 'to come', 'exam']);
});

test.each([
  ['last60days', ['over']],
  ['wholeYear', ['over', 'long over']],
])('homework counts in a year that is over, too (%s)', (filterKey, ids) => {
  const deliveries = getStudentWithDeliveriesBySyllabusIdResourceSelector(lastYear, filterKey, 'ana')(state).data;
  expect(deliveries?.deliveries.get('s1')?.notDeliveredHomeworkIds.map(({ id }) => id)).toEqual(ids);
  const homeworks = getStudentWithHomeworksBySyllabusIdResourceSelector(lastYear, filterKey, 'ana')(state).data;
  expect(homeworks?.homeworks.get('s1')?.map(({ id }) => id)).toEqual(ids);
});

test('a student who has left is no failure', () => {
  const resource = getStudentWithDeliveriesBySyllabusIdResourceSelector(lastYear, 'wholeYear', 'gone')(state);
  expect(resource).toMatchObject({ status: 'success', data: undefined });
});
