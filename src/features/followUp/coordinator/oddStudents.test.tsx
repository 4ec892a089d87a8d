import { act, fireEvent, screen } from '@testing-library/react-native';
import { stopClock } from '@/actions/testing/openApp';
import { find } from '@/actions/testing/openAs';
import { Screen } from '@/app/Screen';
import { openSignedIn } from '@/app/testing/openSignedIn';
import { requireRecord } from '@/common/invariant';
import { fetchResources } from '@/data/resources/fetchResources';
import { getStudentsResource } from '@/data/selectors/members';
import { triggerNotification } from '@/store/notifications/notification';
import type { openSchool } from '../../../../school/testing';
import { CoordinatorStudentSyllabusOverviewScene } from './CoordinatorStudentSyllabusOverviewScene';
import { SyllabusHomeworkIndexScene } from './SyllabusHomeworkIndexScene';

// The clock stands at ten on a Tuesday.
beforeEach(stopClock);
afterEach(() => jest.useRealTimers());

type State = ReturnType<typeof openSchool>['state'];

const readSample = (state: State) => ({
  group: find(state.studentGroups, { name: '6º A' }),
  syllabus: find(state.syllabi, { display_name: 'Ciências 6º ano' }),
  lia: find(state.memberships, { user_id: find(state.users, { username: 'lia' }).id }),
});

type Homework = State['activities'][number];
type Spoil = (sample: ReturnType<typeof readSample> & { homework: Homework }, state: State) => unknown;
const without = <One,>(all: One[], one: One) => all.splice(all.indexOf(one), 1);

const odd: Record<string, Spoil> = {
  'no interval': (_, { intervals }) => intervals.splice(0),
  'a syllabus that left': ({ syllabus }, { syllabi }) => without(syllabi, syllabus),
  'a class that left': ({ group }, { studentGroups }) => without(studentGroups, group),
  'a student who left': ({ lia }, { memberships }) => without(memberships, lia),
  'a student without a class': ({ lia }) => Object.assign(lia, { student_group_ids: [] }),
  'classes without students': (_, { memberships }) =>
    memberships.forEach((member) => void Object.assign(member, { student_group_ids: [] })),
  'two classes of one name': ({ group }, { studentGroups }) =>
    studentGroups.forEach((one) => void Object.assign(one, { name: group.name })),
  'a syllabus without classes': ({ syllabus }) =>
    Object.assign(syllabus, { student_group_ids: [], student_groups: [] }),
  'a syllabus without subjects': ({ syllabus }) => Object.assign(syllabus, { main_subject_id: null, subject_ids: [] }),
  'a book that left': ({ syllabus }) => Object.assign(syllabus, { collection_id: '0'.repeat(24) }),
  'homework without an end': ({ homework }) => Object.assign(homework, { end_date: null }),
  'homework without dates, author and chapter': ({ homework }) =>
    Object.assign(homework, { start_date: null, end_date: null, author_id: null, chapter_ids: [] }),
  'printed homework': ({ homework }) =>
    Object.assign(homework, { start_date: null, end_date: null, google_drive_uri: 'https://drive.example/folha' }),
  'a draft': ({ homework }) => Object.assign(homework, { is_draft: true }),
  'homework about several chapters': ({ homework, syllabus }) =>
    Object.assign(homework, {
      chapter_ids: syllabus.periods.flatMap(({ chapter_plans }) => chapter_plans.map((plan) => plan.chapter_id)),
    }),
  'titles of 300 letters': ({ homework, syllabus, group }) => {
    const text = 'Águas '.repeat(50);
    Object.assign(homework, { title: text });
    Object.assign(syllabus, { display_name: text });
    Object.assign(group, { name: text });
  },
};

test.each(Object.entries(odd))('%s: every screen opens, and can be left', async (_, spoil) => {
  const complain = jest.spyOn(console, 'error').mockReturnValue();
  let ids = { membershipId: '', syllabusId: '' };
  const rosa = await openSignedIn('rosa', ({ school: { state } }) => {
    const sample = readSample(state);
    ids = { membershipId: sample.lia.id, syllabusId: sample.syllabus.id };
    spoil({ ...sample, homework: find(state.activities, { title: 'O ciclo da água' }) }, state);
  });
  const navigator = { ...rosa.navigator, canPop: () => true };
  const redraw = rosa.show(null);
  for (const filterKey of ['last60days', 'wholeYear']) {
    rosa.dispatch({ type: 'SELECT_HOMEWORK_VISIBILITY_FILTER', selectedFilterKey: filterKey });
    for (const route of [
      { screen: 'CoordinatorStudentIndex', props: { initialStudentGroupName: '6º A' } },
      { screen: 'CoordinatorStudentSyllabusIndex', props: ids },
      { screen: 'CoordinatorStudentSyllabusOverview', props: ids },
      { screen: 'SyllabusHomeworkIndex', props: ids },
    ] as const) {
      redraw(<Screen key={route.screen + filterKey} navigator={navigator} route={route} />);
      do await rosa.settle();
      while (screen.queryByLabelText(/^Carregando/));
      rosa.opened.splice(0);
      fireEvent.press(requireRecord(screen.queryAllByRole('button', { name: /^(Voltar|Fechar)/ })[0], route.screen));
      await rosa.settle();
      expect([route.screen, ...rosa.opened]).toEqual([route.screen, { screen: 'Home' }]);
    }
  }
  complain.mockRestore();
});

test('a student who leaves while their screen is open leaves it closable', async () => {
  const complain = jest.spyOn(console, 'error').mockReturnValue();
  const rosa = await openSignedIn('rosa');
  const { state } = rosa.school;
  const { lia, syllabus } = readSample(state);
  const props = { membershipId: lia.id, syllabusId: syllabus.id };
  rosa.show(
    <Screen
      navigator={{ ...rosa.navigator, canPop: () => true }}
      route={{ screen: 'CoordinatorStudentSyllabusOverview', props }}
    />,
  );
  do await rosa.settle();
  while (!screen.queryByText('Lia Moreira Sabino'));
  without(state.memberships, lia);
  await act(() =>
    fetchResources([getStudentsResource(rosa.state())], rosa.dispatch, rosa.state().user, { force: true }),
  );
  fireEvent.press(screen.getByText('Voltar'));
  await rosa.settle();
  expect(rosa.opened).toEqual([{ screen: 'Home' }]);
  complain.mockRestore();
});

test('of 200 pieces of homework few are drawn, and a notice draws none of them again', async () => {
  const rosa = await openSignedIn('rosa', ({ school: { give, state } }) => {
    state.activities.splice(0);
    const students = ['lia', 'davi'];
    const given = { syllabus: 'Ciências 6º ano', group: '6º A', start: '-9 07:00', end: '-4 22:00', students };
    for (let count = 0; count < 200; count += 1) give({ ...given, title: `Lista ${count}`, delivered: ['lia'] });
  });
  const { lia, syllabus } = readSample(rosa.school.state);
  const ids = { membershipId: lia.id, syllabusId: syllabus.id };
  const redraw = rosa.show(null);
  for (const scene of [
    <SyllabusHomeworkIndexScene key="classes" {...ids} navigator={rosa.navigator} />,
    <CoordinatorStudentSyllabusOverviewScene key="student" {...ids} navigator={rosa.navigator} />,
  ]) {
    redraw(scene);
    do await rosa.settle();
    while (!screen.queryByText('Lista 0'));
    const cards = screen.getAllByText(/^Lista/).length;
    const draws = rosa.countDraws();
    rosa.dispatch(triggerNotification('Salvo', 'info'));
    await rosa.settle();
    expect([cards < 30, rosa.countDraws() - draws]).toEqual([true, 0]);
  }
});
