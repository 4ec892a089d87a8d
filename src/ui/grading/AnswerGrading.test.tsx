import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Dimensions, StyleSheet, TextInput } from 'react-native';
import { Provider } from 'react-redux';
import { saveHomeworkFeedback } from '@/actions/activities/homeworkFeedback';
import { makeActivity } from '@/model/activities/fixtures';
import { exerciseAnswerFeedbackAdapter } from '@/model/adapters/exerciseAnswerFeedbackAdapter';
import { configureStore } from '@/store/configureStore';
import { ActivityFeedbackContextProvider } from './ActivityFeedbackContext';
import { AnswerFeedback } from './AnswerFeedback';
import { AnswerGrade } from './AnswerGrade';
import { AnswerGrading, AnswerGradingWithFeedback } from './AnswerGrading';
import { type FeedbackProps, withAnswerFeedback } from './withAnswerFeedback';

const onGrade = jest.fn();
const binding = {
  place: 'answer',
  onFeedbackGradeChange: jest.fn(),
  onFeedbackGradeSelected: onGrade,
  onFeedbackCommentChange: jest.fn(),
  onFeedbackCommentSaved: jest.fn(),
};
const homework = (isGraded: boolean) => makeActivity({ type: 'homework', isGraded });
const hint = 'Comente quando quiser e dê notas em atividades encerradas';

const press = (element: ReturnType<typeof screen.getByText>) =>
  act(async () => {
    fireEvent.press(element);
    await new Promise(requestAnimationFrame);
  });

async function draw(children: React.ReactElement) {
  const store = await configureStore();
  const wrap = (content: React.ReactElement) => <Provider store={store as never}>{content}</Provider>;
  const view = render(wrap(children));
  return { store, ...view, redraw: (content: React.ReactElement) => view.rerender(wrap(content)) };
}

type Case<Props> = [string, Partial<Props>, shown: string, hidden: string];

test.each<Case<ComponentProps<typeof AnswerGrading>>>([
  ['open', { activity: homework(true), canChangeGrade: false }, `Desempenho:|${hint}|COMENTAR`, '25%|Não devolvido'],
  ['not graded', { activity: homework(false), initialComment: 'Oi' }, 'Não devolvido|Oi', 'Desempenho:|COMENTAR'],
  ['graded in points', { initialSelectedGrade: '75%', maxGrade: 2 }, ' de acerto. Você tirou 1,5 ponto.', hint],
  ['of an old record', { initialSelectedGrade: '0', isPublished: true }, 'Devolvido|Outro...', 'Não devolvido'],
  ['with an unreadable grade', { initialSelectedGrade: 'x' }, 'Outro...|100%', 'Não devolvido'],
])('the panel under an answer %s', async (_, props, shown, hidden) => {
  await draw(<AnswerGrading {...binding} {...props} />);
  for (const text of shown.split('|')) screen.getByText(text);
  for (const text of hidden.split('|')) expect(screen.queryByText(text)).toBeNull();
});

test.each<Case<ComponentProps<typeof AnswerGrade>>>([
  ['without a grade', { activity: homework(true) }, 'Desempenho:|Sem nota atribuída', 'Oi'],
  ['of an unknown teacher', { initialComment: 'Oi', timestamp: 'x' }, 'Oi', 'Desempenho:'],
  [
    'whose grade is kept back',
    { activity: homework(true), showGrade: false, initialComment: 'Oi' },
    'Oi',
    'Desempenho:',
  ],
])('the student reads an answer %s', async (_, props, shown, hidden) => {
  await draw(<AnswerGrade fontScale={1} {...props} />);
  for (const text of shown.split('|')) screen.getByText(text);
  expect(screen.queryByText(hidden)).toBeNull();
});

test('a grade of the teacher’s own stands among the others until it is removed', async () => {
  const panel = (grade: string) => <AnswerGrading {...binding} initialComment="Oi" initialSelectedGrade={grade} />;
  const { redraw } = await draw(panel('30%'));
  const chips = () => screen.getAllByText(/^\d+%$/).map(({ props }) => props.children);
  expect(chips()).toEqual(['0%', '25%', '30%', '50%', '75%', '100%', '30%']);
  await press(screen.getByText('75%'));
  redraw(panel('75%'));
  expect(chips()).toContain('30%');
  await press(screen.getByRole('button', { name: '75%', selected: true }));
  await press(screen.getByTestId('removeCustomGrade'));
  expect(chips()).not.toContain('30%');
  expect(onGrade.mock.calls).toEqual([
    ['Oi', '75%'],
    ['Oi', null],
    ['Oi', null],
  ]);

  redraw(panel('30%'));
  redraw(<AnswerGrading {...binding} place="of a classmate" initialSelectedGrade="75%" />);
  expect(chips()).not.toContain('30%');
});

test('a grade of three digits fits its field, however large the letters are', async () => {
  const setLetters = (fontScale: number) =>
    Dimensions.set({ window: { ...Dimensions.get('window'), fontScale }, screen: Dimensions.get('screen') });
  const { fontScale } = Dimensions.get('window');
  await draw(<AnswerGrading {...binding} />);
  await press(screen.getByText('Outro...'));
  const measure = () => {
    const { fontSize = 0, width } = StyleSheet.flatten(screen.getByTestId('CustomGradeInput').props.style);
    // A digit of Lato is 0.58 times as wide as its size.
    return { width, digits: 3 * 0.58 * fontSize * Dimensions.get('window').fontScale };
  };
  for (const scale of [1, 2, 3]) {
    act(() => setLetters(scale));
    expect(measure().width).toBeGreaterThan(measure().digits);
  }
  act(() => setLetters(fontScale));
});

const odd = {
  'a number as exercise id': { exercise_id: 7, comment: 'Oi' },
  'no author and no time': { teacher_id: null, updated_at: null, comment: 'Oi' },
  'an unknown author and an odd time': { teacher_id: 'gone', updated_at: 'ontem', comment: 'Oi' },
  'a grade above 100': { grade: '250%', comment: 'Oi' },
  'a grade in words': { grade: 'ótimo', comment: 'Oi' },
  'a comment of 5000 letters': { comment: `Oi${'!'.repeat(5000)}` },
};

test.each(Object.entries(odd))('feedback with %s is drawn, to write and to read', async (_, fields) => {
  const feedback = {
    activity_id: 'a',
    student_id: 's',
    exercise_id: '7',
    question_id: 'q',
    published: true,
    ...fields,
  };
  const answer = { homeworkId: 'a', studentId: 's', exerciseId: '7', questionId: 'q' };
  const { store } = await draw(
    <>
      {[true, false].map((canEditFeedback) => (
        <ActivityFeedbackContextProvider key={String(canEditFeedback)} canEditFeedback={canEditFeedback} showGrade>
          <AnswerFeedback {...answer} />
        </ActivityFeedbackContextProvider>
      ))}
    </>,
  );
  const feedbacks = [exerciseAnswerFeedbackAdapter.fromRemote(feedback)];
  act(() => void store.dispatch({ type: 'FEEDBACK_FETCH_SUCCESS', feedbacks }));
  expect(screen.getAllByText(/^Oi/)).toHaveLength(2);
});

test('a class of 40 mounts no text input, and a grade redraws its own panel', async () => {
  const drawn: string[] = [];
  const Probe = withAnswerFeedback(({ place }: FeedbackProps) => {
    drawn.push(place);
    return null;
  });
  const answers = Array.from({ length: 40 }, (_, index) => ({
    homeworkId: 'a',
    exerciseId: 'e',
    questionId: 'q',
    studentId: `student ${index}`,
  }));
  const { store, UNSAFE_queryAllByType } = await draw(
    <>
      {answers.map((answer) => (
        <AnswerGradingWithFeedback key={answer.studentId} {...answer} />
      ))}
      {answers.map((answer) => (
        <Probe key={answer.studentId} {...answer} />
      ))}
    </>,
  );
  const grade = (answer: (typeof answers)[0], given: string) =>
    store.dispatch(saveHomeworkFeedback({ ...answer, comment: 'Muito bem!', grade: given }));
  act(() => {
    for (const answer of answers) grade(answer, '50%');
  });
  expect(screen.getAllByText('Muito bem!')).toHaveLength(40);
  expect(UNSAFE_queryAllByType(TextInput)).toHaveLength(0);

  drawn.length = 0;
  act(() => {
    for (const answer of answers.slice(7, 8)) grade(answer, '75%');
  });
  expect(drawn).toEqual(['a/student 7/e/q']);
  process.stdout.write(`▸ 40 grading panels: 0 text inputs, ${drawn.length} redrawn by a grade\n`);
});
