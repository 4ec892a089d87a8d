import { makeActivity } from '@/model/activities/fixtures';
import type { Activity, ClassroomActivityReport } from '@/model/records/activity';
import type { StudentGroup } from '@/model/records/studentGroup';
import { unitTagKind } from '@/model/tags/tagKinds';
import { getNumberOfExercises } from './activityBoxTexts';
import {
  filterBySchoolUnits,
  filterByStudentGroups,
  getSchoolUnitFilterOptions,
  getSchoolUnitName,
  getStudentGroupFilterOptions,
  splitByCorrection,
} from './corrections';
import { getGreetingsByTime } from './getGreetingsByTime';
import { isStudentKnowinglyNotInitialYear } from './isStudentKnowinglyNotInitialYear';
import { countActivities, getWeekActivitiesByDay } from './week';

test('each activity stands on the day of its deadline', () => {
  // 4 March 2024 was a Monday.
  const ending = (...date: [number, number, number, number]) => makeActivity({ endDate: new Date(...date) });
  const evening = ending(2024, 2, 4, 20);
  const midnight = ending(2024, 2, 4, 0);
  const sunday = ending(2024, 2, 10, 23);
  const activities = [evening, midnight, sunday, ending(2024, 2, 3, 23), ending(2024, 2, 11, 0), makeActivity()];

  for (const today of [new Date(2024, 2, 4), new Date(2024, 2, 10, 23, 59)]) {
    const week = getWeekActivitiesByDay(activities, today);
    expect(week.map(({ day }) => day)).toEqual(
      [4, 5, 6, 7, 8, 9, 10].map((day) => `2024/03/${`${day}`.padStart(2, '0')}`),
    );
    expect(week[0]?.activities).toEqual([evening, midnight]);
    expect(week[6]?.activities).toEqual([sunday]);
    expect(countActivities(week)).toBe(3);
  }
});

test.each([
  [0, 'Bom dia'],
  [11, 'Bom dia'],
  [12, 'Boa tarde'],
  [17, 'Boa tarde'],
  [18, 'Boa noite'],
])('at %d:59 the greeting is %s', (hour, greeting) => {
  jest.useFakeTimers({ now: new Date(2024, 2, 4, hour, 59) });
  expect(getGreetingsByTime().greeting).toBe(greeting);
  jest.useRealTimers();
});

test('exercises are counted in words', () => {
  const count = (length: number) => getNumberOfExercises({ exerciseIds: Array.from({ length }, String) });
  expect([count(0), count(1), count(12)]).toEqual([undefined, '01 Questão', '12 Questões']);
});

test('only students known to be past the early years get the study guide', () => {
  const inYear = (...tagIds: string[]) => isStudentKnowinglyNotInitialYear({ tagIds });
  expect([inYear('x', '5186831213658112'), inYear('5749781167079424')]).toEqual([true, true]);
  expect([inYear('6312731120500736'), inYear('x'), inYear()]).toEqual([false, false, false]);
});

describe('corrections', () => {
  const report = (id: string, fields: Partial<ClassroomActivityReport>, activity: Partial<Activity> = {}) => ({
    id,
    activity: makeActivity(activity),
    startDate: null,
    endDate: new Date(2024, 2, 4),
    gradeAverage: null,
    deliveryRate: null,
    maxGrade: null,
    ...fields,
  });
  const ids = (reports: ClassroomActivityReport[]) => reports.map(({ id }) => id);

  it('begin with the latest deadline', () => {
    const lists = splitByCorrection([
      report('old', { endDate: new Date(2024, 1, 4) }),
      report('null', { isFullyGraded: null }),
      report('false', { isFullyGraded: false }),
      report('done', { isFullyGraded: true }),
    ]);
    expect(ids(lists.teacherActivitiesToCorrect)).toEqual(['null', 'false', 'old']);
    expect(ids(lists.teacherActivitiesFullyGraded)).toEqual(['done']);
  });

  const unit = (id: string, name: string) => ({ id, name, kindId: unitTagKind });
  const tagsById = { n: unit('n', 'Norte'), s: unit('s', 'Sul'), a: { id: 'a', name: 'Artes', kindId: 'class' } };
  const group = (name: string) => ({ name }) as Partial<StudentGroup> as StudentGroup;
  const studentGroupsById = { 1: group('Turma 2'), 2: group('Turma 10'), 3: group('Turma 2') };
  const reports = [
    report('one', {}, { studentGroupId: '1', tagIds: ['s'] }),
    report('two', {}, { studentGroupId: '2', tagIds: ['n'] }),
    report('three', {}, { studentGroupId: '3', tagIds: ['a', 'n', 's'] }),
    report('gone', {}, { studentGroupId: '4', tagIds: ['n', 'a'] }),
    report('none', {}),
  ];

  it('can be narrowed by unit', () => {
    expect(getSchoolUnitFilterOptions(reports, tagsById).map(({ title }) => title)).toEqual(['Norte', 'Sul']);
    expect(ids(filterBySchoolUnits(reports, ['Sul'], tagsById))).toEqual(['one', 'three']);
    expect(filterBySchoolUnits(reports, [], tagsById)).toHaveLength(5);
    expect(getSchoolUnitName(makeActivity({ tagIds: ['n'] }), tagsById, false)).toBeUndefined();
  });

  it('can be narrowed by class, also by one that is gone', () => {
    const options = getStudentGroupFilterOptions(reports, tagsById, studentGroupsById).map(({ id }) => id);
    expect(options).toEqual(['Artes', 'Turma 10', 'Turma 2']);
    expect(ids(filterByStudentGroups(reports, ['Turma 2'], tagsById, studentGroupsById))).toEqual(['one', 'three']);
    expect(ids(filterByStudentGroups(reports, ['Artes'], tagsById, studentGroupsById))).toEqual(['gone']);
    expect(ids(filterByStudentGroups(reports, options, tagsById, studentGroupsById))).not.toContain('none');
  });
});
