/** @jest-environment ./scripts/jest/timeZones.js */
import { openSchool } from './testing';

declare const setTimeZone: (zone: string) => void;

describe.each(['America/Sao_Paulo', 'UTC', 'Asia/Tokyo'])('on a machine in %s', (zone) => {
  beforeAll(() => setTimeZone(zone));

  it.each([
    ['2026-05-12T00:05:00', '2026-05-15T22:00:00'],
    ['2026-12-31T23:55:00', '2027-01-03T22:00:00'],
    ['2027-01-01T12:00:00', '2027-01-04T22:00:00'],
  ])('opened at %s, homework for three days is due at %s', async (opened, due) => {
    const school = openSchool({ now: () => new Date(opened) });
    const lia = await school.as('lia');
    const students = ['lia'];
    school.give({
      title: 'Para três dias',
      syllabus: 'Ciências 6º ano',
      group: '6º A',
      start: '-2 07:00',
      end: '+3 22:00',
      students,
    });
    const { results } = (await lia.get('/activities/for-me')).body;
    const homework = results.find((one: { title: string }) => one.title === 'Para três dias');
    // The app's page reads the date in this machine's time zone: the seconds must lead to the same moment.
    const left = (Date.parse(due) - Date.parse(opened)) / 1000;
    expect(homework).toMatchObject({ end_date: due, seconds_to_end_date: left });

    const now = new Date(opened).toISOString();
    const intervals: { start_date: string; end_date: string; display_name: string }[] = (
      await lia.get('/syllabus-intervals')
    ).body;
    const current = intervals.filter((one) => one.start_date <= now && now < one.end_date);
    expect(current.map((one) => one.display_name)).toEqual([opened.slice(0, 4)]);
  });
});
