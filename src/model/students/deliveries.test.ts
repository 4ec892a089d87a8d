/*
 * Checks how activities are sorted by student and by syllabus, and how delivery rates become
 * categories. All tests but the one for single rates share two students and five activities, each
 * activity standing for one case. Access differs between the functions, so the same data gives Bia
 * an activity in one result and none in the others.
 */
import { makeActivity } from '@/model/activities/fixtures';
import {
  getStudentCountByDeliveryRateRange,
  getStudentDeliveryCategory,
  getStudentsWithDeliveries,
  getStudentsWithDeliveriesBySyllabusId,
  getStudentsWithHomeworksBySyllabusId,
} from './deliveries';
import { makeMember } from './fixtures';

const ana = makeMember('ana', { studentGroupIds: ['a'] });
const bia = makeMember('bia', { studentGroupIds: ['b'] });
/**
 * The list is frozen like its members, so code that tried to change it would throw.
 */
const students = Object.freeze([ana, bia]);
/**
 * Only class 'a' takes s1, so Ana has access to it and Bia has not. No class is given for s2.
 */
const syllabi = [{ id: 's1', studentGroupIds: ['a'] }];

const endDate = new Date(2024, 4, 10);
const activity = (id: string, delivered: string[], notDelivered: string[], fields = {}) =>
  makeActivity({
    id,
    syllabusId: 's1',
    endDate,
    hasExceededDeadline: true,
    assignedStudentsByDeliveryInfo: { delivered, notDelivered },
    ...fields,
  });

/**
 * 'stranger' is not among the students and must be skipped. 'open' is delivered by Ana but its
 * deadline has not passed, and 'unassigned' must turn up in no result.
 */
const activities = [
  activity('done', ['ana', 'bia', 'stranger'], []),
  activity('missed', [], ['ana']),
  activity('open', ['ana'], ['bia'], { hasExceededDeadline: false }),
  activity('elsewhere', ['ana'], [], { syllabusId: 's2' }),
  makeActivity({ id: 'unassigned', syllabusId: 's1', hasExceededDeadline: true }),
];

it('sorts the activities of each student', () => {
  expect(getStudentsWithDeliveries(students, activities, syllabi)).toEqual([
    {
      ...ana,
      deliveredHomeworkIds: ['done'],
      notDeliveredHomeworkIds: ['missed'],
      notFinishedHomeworkIds: ['open'],
    },
    // Bia has no class in the syllabus
    { ...bia, deliveredHomeworkIds: [], notDeliveredHomeworkIds: [], notFinishedHomeworkIds: [] },
  ]);
});

it('sorts them by syllabus', () => {
  // The functions take a record as well as a list; the first test passes the list.
  const byId = Object.fromEntries(activities.map((entry) => [entry.id, entry]));
  const deliveries = getStudentsWithDeliveriesBySyllabusId(students, byId, syllabi);
  expect(deliveries.get('ana')?.deliveries).toEqual(
    new Map([
      ['s1', { deliveredHomeworkIds: [{ endDate, id: 'done' }], notDeliveredHomeworkIds: [{ endDate, id: 'missed' }] }],
    ]),
  );
  // Bia delivered 'done', but without access not even an empty entry for s1 is made.
  expect(deliveries.get('bia')?.deliveries.size).toBe(0);

  // No syllabi are passed, so access plays no part: Bia's 'done' and Ana's 'elsewhere' appear.
  // 'open' stays out because of its deadline.
  const homeworks = getStudentsWithHomeworksBySyllabusId(students, byId);
  const ids = (student: string) =>
    [...(homeworks.get(student)?.homeworks ?? [])].map(([id, list]) => [id, ...list.map((entry) => entry.id)]);
  expect(ids('ana')).toEqual([
    ['s1', 'done', 'missed'],
    ['s2', 'elsewhere'],
  ]);
  expect(ids('bia')).toEqual([['s1', 'done']]);
});

// The limits matter here: 0.4 is still low and 0.7 is already high.
it.each([
  [0, 'low'],
  [0.4, 'low'],
  [0.41, 'medium'],
  [0.69, 'medium'],
  [0.7, 'high'],
  [null, undefined],
])('puts a delivery rate of %s in %s', (rate, category) => {
  expect(getStudentDeliveryCategory(rate)).toBe(category);
});

it('counts the students of each category, but not those without a finished activity', () => {
  // Ana delivered one of two finished activities, a rate of 0.5. Bia has none finished, so her
  // rate is null and she is in no category.
  expect(getStudentCountByDeliveryRateRange(getStudentsWithDeliveries(students, activities, syllabi))).toEqual({
    low: 0,
    medium: 1,
    high: 0,
  });
});
