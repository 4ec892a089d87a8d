import { act, fireEvent, screen } from '@testing-library/react-native';
import { RefreshControl } from 'react-native';
import { openWithActivities } from '@/app/testing/openWithActivities';
import { makeActivity, makeDeliveryStatus } from '@/model/activities/fixtures';
import type { Activity } from '@/model/records/activity';
import { Platform } from '@/platform/Platform';
import { StudentChapterHomeworksScene } from './StudentChapterHomeworksScene';

// A Friday: the next day of school is the Monday.
const friday = new Date(2024, 4, 10, 10);
const day = (date: number) => new Date(2024, 4, date, 22);
beforeEach(() => jest.useFakeTimers({ now: friday }));
afterEach(() => jest.useRealTimers());

const pass = () => act(() => jest.advanceTimersByTimeAsync(100));
const make = (title: string, date: number, fields: Partial<Activity> = {}) =>
  makeActivity({
    id: title,
    title,
    syllabusId: 's1',
    chapterIds: ['c1'],
    startDate: new Date(2024, 4, 1),
    endDate: day(date),
    hasExceededDeadline: date < 10,
    ...fields,
  });
const handedIn = { deliveryStatus: makeDeliveryStatus({ startedAt: day(2), finishedAt: day(2) }) };

/** All texts from the top down. */
const read = () => screen.getAllByText(/./).map(({ props }) => [props.children].flat().join(''));

function open(activities: Activity[], given = {}) {
  const app = openWithActivities(activities, given);
  app.show(<StudentChapterHomeworksScene chapterId="c1" syllabusId="s1" />);
  return app;
}

test('the homework of an older chapter is listed by its day, and opens', async () => {
  const { opened } = open([
    make('Terça', 14),
    make('Segunda', 13),
    make('Hoje', 10),
    make('Há dias', 3),
    make('Ontem', 9),
    make('De dois capítulos', 13, { chapterIds: ['c1', 'c2'] }),
    make('Prova', 13, { type: 'exam' }),
    make('Por vir', 20, { startDate: day(15) }),
  ]);
  await pass();
  const titles = ['ENCERRANDO', 'Hoje', 'Segunda', 'PRÓXIMOS DIAS', 'Terça', 'ENCERRADAS', 'Ontem', 'Há dias'];
  const rest = ['De dois capítulos', 'Prova', 'Por vir'];
  expect(read().filter((text) => [...titles, ...rest].includes(text))).toEqual(titles);
  fireEvent.press(screen.getByText('Segunda'));
  await pass();
  const props = { activityId: 'Segunda', referrer: 'Atividades do Capítulo' };
  expect(opened).toEqual([{ screen: 'StudentHomeworkView', props }]);
});

const started = { deliveryStatus: makeDeliveryStatus({ startedAt: day(2) }) };
const graded = { gradableQuestionCount: 4, gradedQuestionCount: 4, studentHomeworkGradeSum: 3 };
test.each<[string, Activity, string[], sign: string | null]>([
  ['to do', make('Tarefa', 14), ['Fazer'], null],
  ['in progress', make('Tarefa', 14, started), ['em andamento', 'Continuar'], null],
  ['handed in', make('Tarefa', 14, handedIn), ['você já respondeu', 'Refazer'], 'Atividade entregue.'],
  ['missed', make('Tarefa', 9), ['não foi entregue', 'Rever'], 'Atividade não entregue.'],
  ['over', make('Tarefa', 9, handedIn), ['Rever'], 'Atividade entregue.'],
  ['graded', make('Tarefa', 9, { ...handedIn, ...graded }), ['75%', 'Rever'], 'Atividade entregue.'],
])('homework that is %s says so', async (_, homework, texts, sign) => {
  open([homework]);
  await pass();
  const all = read();
  expect(all).toContain('Para casa • 02 questões');
  expect(all.slice(all.indexOf('Cap. 01 - Frações') + 1)).toEqual(texts);
  expect(screen.queryByTestId('homework-card-icon')?.props.accessibilityLabel ?? null).toBe(sign);
});

test('what is missing costs its own card alone, or leaves words', async () => {
  open([make('Sem capítulo', 14, { chapterIds: ['gone'] }), make('Sem data', 14, { endDate: null, title: '' })]);
  await pass();
  expect(read()).toEqual(expect.arrayContaining(['PRÓXIMOS DIAS', 'Frações']));
  screen.unmount();

  open([make('Tarefa', 14)], { syllabi: [{ collectionId: 'gone' }] });
  await pass();
  expect(screen.getByText('Não conseguimos carregar essa atividade')).toBeTruthy();
  screen.unmount();

  open([]);
  await pass();
  expect(screen.getByText('Você ainda não teve atividades')).toBeTruthy();
  screen.unmount();

  open([make('Tarefa', 14)], { hasInterval: false });
  await pass();
  expect(screen.getByText('Aconteceu um erro inesperado')).toBeTruthy();
});

test('iPhones show a refresh in place of the cards once somebody pulls, other phones above them', async () => {
  const pullWhile = async (refresh: () => void) => {
    const { props } = screen.UNSAFE_getByType(RefreshControl);
    act(() => {
      props.onRefresh();
      refresh();
    });
    await pass();
  };
  const { dispatch, refresh } = open([make('Tarefa', 14)]);
  await pass();
  await pullWhile(() => void dispatch(refresh));
  expect(screen.getByText('Tarefa')).toBeTruthy();
  screen.unmount();

  jest.spyOn(Platform, 'OS', 'get').mockReturnValue('ios');
  const onIPhone = open([make('Tarefa', 14)]);
  act(() => void onIPhone.dispatch(onIPhone.refresh));
  await pass();
  expect(screen.getByText('Tarefa')).toBeTruthy();
  onIPhone.receive([make('Tarefa', 14)]);
  await pullWhile(() => void onIPhone.dispatch(onIPhone.refresh));
  expect([screen.queryByText('Tarefa'), screen.queryAllByLabelText('Carregando').length]).toEqual([null, 1]);
});
