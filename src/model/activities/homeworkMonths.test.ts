import type { Activity } from '@/model/records/activity';
import { makeActivity } from './fixtures';
import { getHomeworkFigures, getMonthSections, getRecentMonthKeys } from './homeworkMonths';

afterEach(() => jest.useRealTimers());

const day = (month: number, date: number, year = 2024) => new Date(year, month - 1, date);
const homework = (id: string, endDate: Date | null, fields: Partial<Activity> = {}) =>
  makeActivity({ id, endDate, ...fields });

test.each<[string, Date, string[], string[]]>([
  ['January', day(1, 9), ['5 may', '4 april', '3', '2 late early', '1'], ['1']],
  ['April', day(4, 9), ['5 may', '4 april', '3', '2 late early', '1'], ['4', '3']],
  ['July', day(7, 9), ['7', '6', '5 may', '4 april', '3', '2 late early', '1'], ['7', '6']],
])('in %s the months reach down from the latest', (_, now, sections, recent) => {
  jest.useFakeTimers({ now });
  const homeworks = [
    homework('april', day(4, 30, 2023)),
    homework('early', day(2, 8), { startDate: day(2, 1) }),
    homework('late', day(2, 8), { startDate: day(2, 2) }),
    homework('may', day(5, 1)),
    homework('endless', null),
  ];
  const shown = getMonthSections(homeworks);
  expect(shown.map(({ key, data }) => [key, ...data.map(({ id }) => id)].join(' '))).toEqual(sections);
  expect(shown.every(({ disabled, data }) => disabled === (data.length === 0))).toBe(true);
  expect(getRecentMonthKeys()).toEqual(recent);
});

test('only what has ended tells of deliveries', () => {
  const given = (delivered: string[], notDelivered: string[], fields: Partial<Activity> = {}) =>
    homework('given', day(2, 8), {
      hasExceededDeadline: true,
      assignedStudentsByDeliveryInfo: { delivered, notDelivered },
      ...fields,
    });
  const homeworks = [
    given(['a', 'b', 'c'], []),
    given([], ['a']),
    given(['a'], [], { hasExceededDeadline: false }),
    given(['a'], [], { endDate: null }),
  ];
  const counts = { homeworkCount: 3, finishedHomeworkCount: 2 };
  expect([
    getHomeworkFigures(homeworks), // homework of more students weighs more
    getHomeworkFigures(homeworks, 'a'),
    getHomeworkFigures([]),
    getHomeworkFigures([], 'a'),
  ]).toEqual([
    { ...counts, deliveryAverage: 0.75 },
    { ...counts, deliveryAverage: 0.5 },
    { homeworkCount: 0, finishedHomeworkCount: 0, deliveryAverage: 0 },
    { homeworkCount: 0, finishedHomeworkCount: 0, deliveryAverage: 0 },
  ]);
});
