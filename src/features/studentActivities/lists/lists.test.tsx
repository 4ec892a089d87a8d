import { act, fireEvent, screen } from '@testing-library/react-native';
import { Profiler } from 'react';
import { saveAnswer } from '@/actions/answers/answers';
import { openWithActivities } from '@/app/testing/openWithActivities';
import { EventLogger } from '@/common/reports/EventLogger';
import { SegmentContext } from '@/kit/contexts/SegmentContext';
import { EscapablePermanentErrorComponent } from '@/kit/feedback/errorViews';
import { MissingRecordHandler } from '@/kit/gates/MissingRecordHandler';
import { makeActivity, makeDeliveryStatus } from '@/model/activities/fixtures';
import type { Activity } from '@/model/records/activity';
import * as cards from '@/ui/activities/StudentActivityCard';
import { HomeworkBySyllabusScene } from './HomeworkBySyllabusScene';
import { StudentGroupStudentActivityListContainer } from './StudentGroupStudentActivityListContainer';

const monday = new Date(2024, 4, 6, 10);
beforeEach(() => jest.useFakeTimers({ now: monday }));
afterEach(() => jest.useRealTimers());

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
const open = { startDate: new Date(2024, 4, 1), endDate: new Date(2024, 4, 7), secondsToStartDate: 0 };
const make = (title: string, fields: Partial<Activity> = {}) =>
  makeActivity({ id: title, title, syllabusId: 's1', ...open, secondsToEndDate: 90_000, ...fields });

const fail = (error: unknown) => {
  throw error;
};

/** The titles on screen from top to bottom: of a section, then of its cards. */
const read = (titles: string[]) =>
  screen.queryAllByText(new RegExp(`^(${titles.join('|')})`)).map(({ props }) => [props.children].flat()[0]);

test('a chapter lists its activities without exams, a syllabus all of its own', async () => {
  const activities = [
    make('Já feita', { chapterIds: ['c1'], deliveryStatus: makeDeliveryStatus({ finishedAt: monday }) }),
    make('Por fazer', { chapterIds: ['c1', 'c2'] }),
    make('Prova', { type: 'exam', chapterIds: ['c1'], startDate: new Date(2024, 4, 8), secondsToStartDate: 172_800 }),
    make('De outro capítulo', { chapterIds: ['c2'], hasExceededDeadline: true }),
    make('De outra matéria', { syllabusId: 's2', chapterIds: ['c1'] }),
  ];
  const { navigator, opened, receive, show } = openWithActivities(activities, { syllabi: [{}, { id: 's2' }] });
  const titles = ['Abertas', 'Agendadas', 'Encerradas', ...activities.map(({ title }) => `${title}$`)];
  const list = { navigator, syllabusId: 's1', referrer: 'Aqui' };

  show(<StudentGroupStudentActivityListContainer {...list} chapterId="c1" />);
  await pass(100);
  expect(read(titles)).toEqual(['Abertas', 'Por fazer', 'Já feita']);
  fireEvent.press(screen.getByText('Por fazer'));
  await pass(100);
  expect(opened).toEqual([{ screen: 'StudentHomeworkView', props: { activityId: 'Por fazer', referrer: 'Aqui' } }]);
  screen.unmount();

  receive(activities.slice(2));
  show(<StudentGroupStudentActivityListContainer {...list} />);
  await pass(100);
  expect(read(titles)).toEqual(['Agendadas', 'Prova', 'Encerradas', 'De outro capítulo']);
});

test('the first school years read where they stand, and no cards', async () => {
  const { navigator, show } = openWithActivities([make('Tarefa'), make('Feita', { hasExceededDeadline: true })]);
  show(
    <SegmentContext value="initial">
      <StudentGroupStudentActivityListContainer navigator={navigator} syllabusId="s1" />
    </SegmentContext>,
  );
  await pass(100);
  expect(read(['Abertas', 'Para fazer', 'Terminadas', 'Tarefa', 'Feita'])).toEqual(['Para fazer', 'Terminadas']);
});

test('a card closes by itself, whatever the date of the device, and is drawn alone', async () => {
  const draw = jest.spyOn(cards, 'StudentActivityCard');
  const { dispatch, fetchResources, navigator, show } = openWithActivities([
    make('Acaba agora', { secondsToEndDate: 60 }),
    make('Acaba depois'),
  ]);
  show(<StudentGroupStudentActivityListContainer navigator={navigator} syllabusId="s1" />);
  await pass(58_000);
  expect(screen.getAllByText('Fazer atividade')).toHaveLength(2);
  const asked = fetchResources.mock.calls.length;
  draw.mockClear();

  jest.setSystemTime(monday.getTime() - 3_600_000);
  act(() => void dispatch({ type: 'CONNECTION_STATUS_CHANGED', isOnline: false }));
  expect(draw).not.toHaveBeenCalled();
  await pass(4000);
  expect(draw.mock.calls.map(([{ activityTitle }]) => activityTitle)).toEqual(['Acaba agora']);
  expect(screen.getByText('Abrir atividade')).toBeTruthy();
  expect(fetchResources).toHaveBeenCalledTimes(asked);
});

test('two subjects of one name have a tab each, with what is due in it', async () => {
  const log = jest.spyOn(EventLogger, 'logEvent');
  const syllabi = [{}, { id: 's2' }, { id: 's3', title: 'Artes' }];
  const { navigator, opened, receive, show } = openWithActivities(
    [make('Hoje'), make('Amanhã', { syllabusId: 's2' }), make('Também', { syllabusId: 's2' })],
    { syllabi },
  );
  show(<HomeworkBySyllabusScene navigator={navigator} initiallySelectedSyllabusId="s1" />);
  await pass(100);
  const tabs = () => screen.getAllByRole('tab').map((tab) => tab.props.accessibilityState.selected);
  expect(tabs()).toEqual([false, true, false]);
  fireEvent.press(screen.getByText('MATEMÁTICA (2)'));
  await pass(100);
  expect([tabs(), read(['Hoje', 'Amanhã', 'Também'])]).toEqual([
    [false, false, true],
    ['Amanhã', 'Também'],
  ]);

  receive([]);
  await pass(100);
  expect(screen.getByText('Você ainda não teve atividades')).toBeTruthy();
  fireEvent.press(screen.getByLabelText('Voltar à tela anterior'));
  fireEvent.press(screen.getByLabelText('Voltar à tela anterior'));
  await pass(100);
  expect(opened).toEqual([{ screen: 'Home' }]);
  const subject = { 'Syllabus ID': 's2', Syllabus: 'Matemática' };
  expect(log.mock.calls.map(([name, properties]) => [name, properties])).toEqual([
    ['Syllabus homework list - Changed Syllabus', subject],
    ['Syllabus homework list - Close', subject],
  ]);
});

test('what is typed into an activity draws nothing of the list below it', async () => {
  const { dispatch, navigator, show } = openWithActivities([make('Hoje'), make('Amanhã')]);
  const draw = jest.fn();
  show(
    <Profiler id="list" onRender={draw}>
      <HomeworkBySyllabusScene navigator={navigator} initiallySelectedSyllabusId="s1" />
    </Profiler>,
  );
  const question = { activityId: 'Hoje', exerciseId: 'e1', questionId: 'q1', choiceId: null, photoURIs: [] };
  const type = (textAnswer: string) => act(() => dispatch(saveAnswer({ ...question, attachments: [], textAnswer })));
  type('A');
  await pass(100);
  draw.mockClear();
  type('Ág');
  expect(draw).not.toHaveBeenCalled();
});

const later = new Date(2030, 1, 1);
test.each<[string, Partial<Activity>]>([
  [
    'no dates',
    { type: 'assignment', startDate: null, endDate: null, secondsToStartDate: null, secondsToEndDate: null },
  ],
  ['an end before its start', { startDate: monday, endDate: new Date(2020, 1, 1) }],
  ['only a start to come, and no end', { type: 'exam', startDate: later, endDate: null }],
  ['an author who has left', { authorId: 'gone' }],
  ['a chapter that has left', { chapterIds: ['c1', 'gone'] }],
  ['no chapter and no exercise', { chapterIds: [], exerciseIds: [] }],
  ['no scoring', { hasExceededDeadline: true, gradableQuestionCount: undefined, gradedQuestionCount: undefined }],
  ['a grade above the maximum', { gradableQuestionCount: 1, gradedQuestionCount: 3, studentHomeworkGradeSum: 9 }],
  ['an empty delivery status', { type: 'exam', deliveryStatus: {} }],
  ['a kind that is not told', { type: 'assignment', assignmentType: undefined, accessConfiguration: null }],
  ['a title of 300 letters', { title: 'a'.repeat(300) }],
])('an activity with %s is listed like the others', async (_, fields) => {
  const { navigator, show } = openWithActivities([make('Estranha', fields), make('Comum')]);
  show(<HomeworkBySyllabusScene navigator={navigator} initiallySelectedSyllabusId="s1" />);
  await pass(1100);
  expect([screen.getByText(fields.title ?? 'Estranha'), screen.getByText('Comum')]).toHaveLength(2);
});

test.each([
  ['a subject that has left', { syllabi: [{ id: 's2' }] }],
  ['no interval', { hasInterval: false }],
])('with %s the screen can be closed', async (_, given) => {
  jest.spyOn(console, 'error').mockReturnValue(undefined); // React logs the error that `MissingRecordHandler` catches
  const { navigator, opened, show } = openWithActivities([make('Tarefa')], given);
  const error = <EscapablePermanentErrorComponent buttonType="close" onEscape={() => navigator.pop()} />;
  show(
    <MissingRecordHandler onCrash={fail} whenGone={error}>
      <HomeworkBySyllabusScene navigator={navigator} initiallySelectedSyllabusId="s1" />
    </MissingRecordHandler>,
  );
  await pass(100);
  expect(screen.getByText('Aconteceu um erro inesperado')).toBeTruthy();
  fireEvent.press(screen.getByText('Voltar'));
  await pass(100);
  expect(opened).toEqual([{ screen: 'Home' }]);
});

test('without an interval the tab of a chapter says so, and does not wait for it', async () => {
  const { navigator, show } = openWithActivities([make('Tarefa')], { hasInterval: false });
  show(<StudentGroupStudentActivityListContainer navigator={navigator} syllabusId="s1" chapterId="c1" />);
  await pass(100);
  expect(screen.getByText('Aconteceu um erro inesperado')).toBeTruthy();
});
