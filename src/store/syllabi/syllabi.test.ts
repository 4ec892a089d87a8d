import { makeInterval, makeSyllabus } from '@/model/syllabi/fixtures';
import type { AppAction } from '../actionTable';
import { fetchOf, play } from '../fixtures';

test('the same intervals in another order leave the held list', () => {
  const intervals = [makeInterval({ syllabusIds: ['a', 'b'] }), makeInterval({ displayName: '2023' })];
  const fetch = fetchOf('syllabusIntervalsResource', {});
  const before = play(fetch.done(intervals));
  const same = [makeInterval({ displayName: '2023' }), makeInterval({ syllabusIds: ['b', 'a'] })];
  expect(play(fetch.done(same), before).syllabusIntervalsResource.data).toBe(intervals);
  const more = [...same, makeInterval({ displayName: '2022' })];
  expect(play(fetch.done(more), before).syllabusIntervalsResource.data).toBe(more);
});

test('a saved syllabus replaces its older self where the syllabi are known', () => {
  const saved: AppAction = { type: 'SYLLABUS_UPDATED', syllabus: makeSyllabus({ title: 'Álgebra' }) };
  const { done } = fetchOf('syllabiResource', {});
  const before = play([
    ...done([makeSyllabus({ id: 's0' }), makeSyllabus()]),
    ...fetchOf('exerciseDescriptionsResource', { syllabus: makeSyllabus() }).done([]),
  ]);
  const after = play([saved], before);
  expect(after.syllabiResource.data?.map(({ title }) => title)).toEqual(['Matemática', 'Álgebra']);
  expect(after.exerciseDescriptionsResource).toEqual({});
  const untouched = play([]);
  expect(play([saved], untouched)).toBe(untouched);
});

test('what is selected follows the interval, the role and the syllabus', () => {
  const choose = (year: number): AppAction => ({
    type: 'SELECTED_SYLLABUS_CHANGED',
    syllabus: makeSyllabus({ id: `s${year}`, year, schoolYearId: '7' }),
  });
  const chosen = play([{ type: 'SELECT_SYLLABUS_INTERVAL', interval: makeInterval() }, choose(2023), choose(2024)]);
  expect(chosen).toMatchObject({
    selectedSyllabusInterval: { displayName: '2024' },
    selectedSchoolYearId: '7',
    selectedSyllabusIdByYear: { 2023: 's2023', 2024: 's2024' },
  });
  expect(
    play([{ type: 'SELECT_SYLLABUS_INTERVAL', interval: makeInterval() }], chosen).selectedSchoolYearId,
  ).toBeNull();
  const switched = play([{ type: 'USER_ACTIVE_ROLE_SWITCH', role: 'coordinator' }], chosen);
  expect([switched.selectedSyllabusInterval, switched.selectedSchoolYearId]).toEqual([null, null]);
  expect(switched.selectedSyllabusIdByYear).toBe(chosen.selectedSyllabusIdByYear);
});

test('a school unit has one plan of weeks for each year, the latest', () => {
  const plan = (id: string, year: number): AppAction => ({
    type: 'SCHOOL_PLANNED_WEEKS_UPDATED_REQUESTED_SUCCESS',
    schoolPlannedWeek: { id, year, schoolUnitId: 'unit', organizationId: 'school', plannedWeeksBySegmentId: {} },
  });
  const { data } = play([plan('a', 2024), plan('b', 2023), plan('c', 2024)]).schoolPlannedWeeksResource;
  expect(data?.map(({ id }) => id)).toEqual(['b', 'c']);
});
