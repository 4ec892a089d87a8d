import '@/actions/testing/pretendAll';
import { act } from '@testing-library/react-native';
import { selectHomeworkFilterKey } from '@/actions/activities/homeworkFilter';
import { type Line, openLine } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';
import { requireRecord } from '@/common/invariant';
import { fetchResources } from '@/data/resources/fetchResources';
import { getStudentsResource } from '@/data/selectors/members';
import { getOrganizationStudentGroupsResource } from '@/data/selectors/studentGroups';
import { findLia, listScreens } from './testing/listScreens';

type Spoil = (lia: ReturnType<typeof findLia>, state: Line['school']['state']) => unknown;

const withoutClass = (id: string, state: Parameters<Spoil>[1]) => {
  for (const one of state.memberships) one.student_group_ids = one.student_group_ids.filter((other) => other !== id);
};

const odd: Record<string, Spoil> = {
  'no interval': (_, state) => state.intervals.splice(0),
  'a subject that left': ({ syllabus }, state) => state.syllabi.splice(state.syllabi.indexOf(syllabus), 1),
  'a class that left': ({ group }, state) => state.studentGroups.splice(state.studentGroups.indexOf(group), 1),
  'a student who left': ({ membership }, state) => state.memberships.splice(state.memberships.indexOf(membership), 1),
  'a class without students': ({ group }, state) => withoutClass(group.id, state),
  'two classes of one name': (_, state) => state.studentGroups.map((group) => Object.assign(group, { name: '6º A' })),
  'no school unit': ({ group }) => Object.assign(group, { school_unit: null }),
  'an activity without an end': ({ homework }) => Object.assign(homework, { end_date: null }),
  'a draft': ({ homework }) => Object.assign(homework, { is_draft: true }),
  'a printed activity': ({ homework }) =>
    Object.assign(homework, { start_date: null, end_date: null, google_drive_uri: 'https://docs.google.com/1' }),
  'an activity about several chapters, of which one is unknown': ({ homework, syllabus }) =>
    Object.assign(homework, {
      chapter_ids: [...syllabus.periods.flatMap((one) => one.chapter_plans.map((plan) => plan.chapter_id)), 'gone'],
    }),
  'an author who left': ({ homework }) => Object.assign(homework, { author_id: 'gone' }),
  'a kind of activity that is newer than the app': ({ homework }) => Object.assign(homework, { type: 'game' }),
  'a title of 300 letters': ({ homework }) => Object.assign(homework, { title: 'Água '.repeat(60) }),
  'a book that left': ({ syllabus }) => Object.assign(syllabus, { collection_id: '0'.repeat(24) }),
};

/** Matches the texts of a screen, unless it is blank or tells of a crash. */
const whole = /^(?!.*fechar o app).+$/;

test.each(Object.entries(odd))('%s: each screen opens, and can be left', async (_, spoil) => {
  const complain = jest.spyOn(console, 'error').mockReturnValue();
  const line = openLine();
  const screens = listScreens(line);
  const lia = findLia(line);
  line.school.state.activities = [lia.homework];
  spoil(lia, line.school.state);
  for (const [route] of screens) {
    const caio = await openDevice(line, 'caio', route);
    act(() => void caio.store().dispatch(selectHomeworkFilterKey('wholeYear')));
    await caio.wait();
    expect(caio.look()).toMatch(whole);
    expect([route.screen, await caio.leave()]).toEqual([route.screen, true]);
  }
  complain.mockRestore();
});

test('a class or a student gone after a refresh gives way to a screen that says so', async () => {
  const complain = jest.spyOn(console, 'error').mockReturnValue();
  for (const place of [0, 1, 2]) {
    const line = openLine();
    const [route, content] = requireRecord(listScreens(line)[place], 'There is no such screen');
    const caio = await openDevice(line, 'caio', route);
    expect(caio.look()).toMatch(content);
    const { group, membership } = findLia(line);
    const { memberships, studentGroups } = line.school.state;
    memberships.splice(memberships.indexOf(membership), 1);
    studentGroups.splice(studentGroups.indexOf(group), 1);
    const { dispatch, getState } = caio.store();
    const changed = [getStudentsResource, getOrganizationStudentGroupsResource].map((select) => select(getState()));
    await act(() => line.waitFor(fetchResources(changed, dispatch, caio.user, { force: true })));
    expect(caio.look()).toMatch(/Aconteceu um erro inesperado/);
    expect(await caio.leave()).toBe(true);
  }
  complain.mockRestore();
});
