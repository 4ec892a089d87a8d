import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { openAs } from '@/actions/testing/openAs';
import * as scrolling from '@/kit/lists/scrollToElement';
import { modifyCellsInPlace } from '@/model/adapters/cellPreparation';
import { ExerciseV2 } from '@/model/models/ExerciseV2';
import { Question } from '@/model/models/Question';
import { ExerciseCard, type ExerciseCardProps } from './ExerciseCard';

jest.mock('@/store/persistence/storages', () => jest.requireActual('@/actions/testing/pretendStorages'));

const text = (id: string) => modifyCellsInPlace([{ id, type: 'TextCell', content: `<p>${id}</p>` }]);
const asked = { questionId: 'q', type: 'MultipleChoice', wording: text('Por quê?') };
const choices = ['Calor', 'Frio'].map((id) => ({ id, content: text(id) }));
const exercise = ExerciseV2.load({ exerciseId: 'e', questions: [{ ...asked, choices }] });
const key = { ...asked, correctChoiceId: 'Calor', solution: text('Evapora') };
const solved = { id: 'e', questions: [Question.load(key)] };

async function open(props: Partial<ExerciseCardProps> = {}) {
  const app = await openAs('lia');
  const place = { chapterId: 'chapter', syllabusId: 's1' };
  app.dispatch({ type: 'CHAPTER_EXERCISE_SOLUTIONS_RECEIVED', ...place, exerciseSolutionById: { e: solved } });
  const draw = (more?: Partial<ExerciseCardProps>) => (
    <Provider store={app as never}>
      <ExerciseCard {...place} canAnswer exercise={exercise} primaryColor="#000000" {...props} {...more} />
    </Provider>
  );
  const view = render(draw());
  return { ...app, redraw: (more: Partial<ExerciseCardProps>) => view.rerender(draw(more)) };
}

test('a choice is kept and sent once, and cannot be changed beside the solution', async () => {
  const { dispatch: _, getState, school, settle, redraw } = await open();
  const press = async (index: number) => {
    fireEvent.press(screen.getAllByTestId('choice-touchable')[index] as never);
    await act(settle);
  };
  await press(1);
  await press(1);
  const sent = school.control.received().filter(({ method }) => method === 'POST');
  expect([getState().chapterAnswers.map(({ choiceId }) => choiceId), sent.length]).toEqual([['Frio'], 1]);
  expect(screen.getAllByRole('radio').map(({ props }) => props.accessibilityState.checked)).toEqual([false, true]);
  redraw({ shouldShowSolutions: true });
  expect(screen.queryByTestId('choice-touchable')).toBeNull();
});

test('opening the solution brings the right choice to the top, although it came apart from the exercise', async () => {
  const scroll = jest.spyOn(scrolling, 'scrollToElement').mockResolvedValue(undefined);
  const { redraw } = await open();
  redraw({ shouldShowSolutions: true });
  await act(() => new Promise<void>((resolve) => requestAnimationFrame(() => resolve())));
  expect(scroll.mock.calls).toEqual([[expect.anything(), expect.anything()]]);
  expect(screen.getByLabelText('A, alternativa correta.')).toBeTruthy();
  scroll.mockRestore();
});

test.each<[string, Partial<ExerciseCardProps>, string[], string[]]>([
  ['open', { shouldShowSolutions: true }, ['Calor', 'Evapora'], ['VER RESOLUÇÃO']],
  ['blocked', { shouldShowSolutions: true, answerBlockerType: 'wrongChoice' }, ['VER RESOLUÇÃO'], ['Calor', 'Evapora']],
  ['public', { shouldShowSolutions: true, areAnswersPublic: true }, ['Calor'], ['Evapora']],
  ['a teacher’s', { canAnswer: false, shouldShowToggle: true }, ['MOSTRAR GABARITO E RESOLUÇÃO'], ['Evapora']],
])('a card that is %s', async (_, props, shown, hidden) => {
  await open(props);
  expect([...shown, ...hidden].filter((text) => screen.queryByText(text))).toEqual(shown);
});
