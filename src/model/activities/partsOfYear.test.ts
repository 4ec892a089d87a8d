import type { Activity } from '@/model/records/activity';
import { makeInterval } from '@/model/syllabi/fixtures';
import { makeActivity } from './fixtures';
import { findGone, getAskedDays, getLatestDays, getOwnDays, isWholeYear, layOver } from './partsOfYear';

const year = makeInterval({ startDate: new Date(2024, 1, 5), endDate: new Date(2024, 11, 20) });
const on = (month: number, date: number) => new Date(2024, month - 1, date);
const read = ({ startDate, endDate }: { startDate: Date; endDate: Date }) => [startDate, endDate];

afterEach(() => jest.useRealTimers());

test.each<[string, now: Date, from: Date, askedFrom: Date]>([
  ['in the middle of the year', on(6, 20), on(6, 6), on(6, 5)],
  ['in its first days', on(2, 9), on(2, 5), on(2, 5)],
  ['before it', on(1, 9), on(2, 5), on(2, 5)],
  ['years later', new Date(2026, 4, 1), on(12, 6), on(12, 5)],
])(
  'the latest part of a year, %s, is asked for with a day more, but not beyond the year',
  (_, now, from, askedFrom) => {
    jest.useFakeTimers({ now });
    const days = getLatestDays(year);
    expect(read(days)).toEqual([from, year.endDate]);
    expect(read(getAskedDays(days, year))).toEqual([askedFrom, year.endDate]);
    expect(isWholeYear(days, year)).toBe(from.getTime() === year.startDate.getTime());
  },
);

test('activities are asked for from the first start to the last end, and without a date all over the year', () => {
  const [march, april] = [
    makeActivity({ startDate: on(3, 4), endDate: on(3, 8) }),
    makeActivity({ startDate: on(4, 1), endDate: on(4, 2) }),
  ];
  expect(read(getOwnDays([april, march], year))).toEqual([on(3, 4), on(4, 2)]);
  expect(read(getOwnDays([makeActivity()], year))).toEqual([year.startDate, year.endDate]);
  // As it stood before its teacher moved it into this year.
  const earlier = makeActivity({ startDate: new Date(2023, 4, 1), endDate: new Date(2023, 4, 2) });
  expect(read(getOwnDays([earlier], year))).toEqual([year.startDate, year.startDate]);
});

test('what begins in the days of a reply and is missing there is gone, all else stays', () => {
  const make = (id: string, startDate: Date | null, fields: Partial<Activity> = {}) =>
    makeActivity({ id, startDate, endDate: on(6, 30), ...fields });
  const held = [make('long', on(3, 1)), make('deleted', on(6, 10)), make('kept', on(6, 11)), make('undated', null)];
  const received = [make('new', on(6, 12)), make('kept', on(6, 11), { title: 'Outro nome' })];
  const gone = findGone(held, received, { startDate: on(6, 6), endDate: year.endDate }, year);
  expect(gone).toEqual(['deleted']);
  expect(layOver(held, received, gone)).toEqual([...received, held[0], held[3]]);
  expect(findGone(held, received, year, year)).toEqual(['long', 'deleted', 'undated']);
});
