import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { type Events, eventBus } from '@/common/eventBus';
import { OrientationContext } from '@/kit/contexts/OrientationContext';
import { makeExercise } from '@/model/activities/fixtures';
import { modifyCellsInPlace } from '@/model/adapters/cellPreparation';
import * as names from '@/model/chapters/contentBoxTypes';
import { getContentRestrictions } from '@/model/chapters/contentRestrictions';
import { ContentBox, type ContentBoxRecord } from '@/model/models/ContentBox';
import { createTestStore } from '@/store/fixtures';
import { ChapterExerciseContextProvider } from '../exercises/useChapterExercises';
import { BoxRenderer } from '../pages/BoxRenderer';

const look = { scale: 1, primaryColor: '#112233', secondaryColor: '#445566' };
const text = { type: 'TextCell', content: '<p>Chove.</p>' };
const exercise = { type: 'ExerciseCell', exercise: makeExercise('e', 'MultipleChoice') };
const tip = { type: 'TeacherTipCell', content: '<p>Abra a janela.</p>' };
const makeBox = (type: string, cells: object[] = [text], fields: Partial<ContentBoxRecord> = {}) =>
  ContentBox.load({
    id: 'b',
    type,
    ...fields,
    cells: modifyCellsInPlace(cells.map((cell, index) => ({ id: `${index}`, ...cell }))),
  });

const chapter = {
  chapterId: 'chapter',
  collectionId: 'collection',
  canAnswerExercise: true,
  has2020Features: true,
  cardExercises: [exercise.exercise],
  questionIdsDisplayingSolutions: new Set<string>(),
  onQuestionSolutionDisplayToggle: () => undefined,
  showCheckSolutionButton: () => () => false,
  getSolutionInfoText: () => null,
};

function draw(box: ContentBox, { store = createTestStore(), windowWidth = 390 } = {}) {
  const inChapter = (next: ContentBox, width: number) => (
    <Provider store={store as never}>
      <OrientationContext value={{ orientation: 'PORTRAIT', windowWidth: width, windowHeight: 800 }}>
        <ChapterExerciseContextProvider {...chapter}>
          <BoxRenderer box={next} look={look} shouldRestrictCell={getContentRestrictions('student').cell} />
        </ChapterExerciseContextProvider>
      </OrientationContext>
    </Provider>
  );
  render(inChapter(box, windowWidth));
  return { store, rerender: (next: ContentBox, width = windowWidth) => screen.rerender(inChapter(next, width)) };
}

const long = 'Palavra '.repeat(37).trim();

test.each<[string, string, Partial<ContentBoxRecord>, string | null]>([
  ['watch_v2', 'its title', { title: 'Arte &amp; <em>ciência</em>' }, 'Assista: Arte & ciência'],
  ['hands_on', 'a title of tags alone', { title: '<b></b>' }, 'Mão na massa:'],
  ['it_is_your_turn_v2', 'a long title', { title: long }, `Agora é com você: ${long}`],
  ['important', 'its title', { title: '<p>Arte &amp; <em>ciência</em></p>' }, 'Importante: Arte & ciência'],
  ['connections_v2', 'its title', { title: 'Sol', nameComplement: 'Física' }, 'Conexões: Sol'],
  ['connections_v2', 'a complement', { nameComplement: '<i>Física</i> &amp; Arte' }, 'Conexões com Física & Arte'],
  ['thinking_routine', 'its title', { title: '<b>Ver</b>' }, 'Rotina de pensamento: Ver'],
  ['teacher_tip', 'no title', { title: 'Não se lê' }, 'Dica para o(a) professor(a)'],
  ['notes', 'no title', { title: 'Não se lê' }, 'Importante!'],
  ['brazil', 'no title', { title: 'Não se lê' }, 'ENQUANTO ISSO, NO BRASIL...'],
  ['basic', 'no title', { title: 'Não se lê' }, null],
  ['highlight_v2', 'no title', { title: 'Não se lê' }, null],
  ['kind_of_next_year', 'a borrowed name', { title: 'Não se lê' }, 'LEITURA COMPLEMENTAR'],
])('a box "%s" shows %s, and what a student may read', (type, _, fields, name) => {
  draw(makeBox(type, [text, tip, { type: 'ImageCell' }], fields));
  if (name) expect(screen.getByRole('header')).toHaveTextContent(name, { exact: false });
  else expect(screen.queryByRole('header')).toBeNull();
  expect(screen.getByText('Chove.')).toBeTruthy();
  expect(screen.queryByText(/Não se lê|Abra a janela/)).toBeNull();
});

test.each([
  ['hands_on', 'Active Learning Activity'],
  ['exploring', 'Active Learning Activity'],
  ['it_is_your_turn_v2', 'Content Exercise'],
  ['practice_exercises', 'Practice'],
  ['basic_v2', ''],
  ['solved_exercise', ''],
  ['it_is_your_turn', null],
  ['kind_of_next_year', null],
])('an answer in a box "%s" comes from "%s"; null where it is given on paper', async (type, origin) => {
  const heard: Events['answer.exercise'][] = [];
  const stop = eventBus.subscribe('answer.exercise', (event) => heard.push(event));
  draw(makeBox(type, [text, exercise]));
  const [choice] = screen.queryAllByTestId('choice-touchable');
  if (choice) fireEvent.press(choice);
  await act(() => new Promise<void>((seen) => requestAnimationFrame(() => seen())));
  stop();
  expect(heard.at(-1)?.accessedFrom ?? null).toBe(origin);
});

const countViews = (json: unknown): number => {
  if (Array.isArray(json)) return json.map(countViews).reduce((sum, count) => sum + count, 0);
  return json && typeof json === 'object' && 'children' in json ? 1 + countViews(json.children) : 0;
};

test('frames are light: less than six views on average', () => {
  const types = Object.values(names.ContentBoxTypes);
  const counts = types.map((type) => {
    draw(makeBox(type));
    const count = countViews(screen.toJSON());
    screen.unmount();
    return count;
  });
  const [plain = 0] = counts;
  expect(types).toHaveLength(106);
  expect(counts.reduce((sum, count) => sum + count - plain, 0) / types.length).toBeLessThan(6);
});
