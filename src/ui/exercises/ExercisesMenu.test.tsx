import { fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView, type ScrollViewInstance } from 'react-native';
import { ExercisesMenu, type ExercisesMenuProps } from './ExercisesMenu';

const exercises = ['a', 'b', 'c'].map((exerciseId) => ({ exerciseId }));
const chosen: number[] = [];
const draw = (props: Partial<ExercisesMenuProps> = {}) => (
  <ExercisesMenu
    exercises={exercises}
    exerciseAnswerStatusesById={{ a: 'answered' }}
    onSelectExercise={(index) => chosen.push(index)}
    selectedExerciseIndex={0}
    {...props}
  />
);
const labels = () => screen.getAllByRole('button').map(({ props }) => props.accessibilityLabel);

it('tells the points of an exam as people write them', () => {
  render(draw({ exercisesPoints: [0, 1.5, 0.1 + 0.2] }));
  expect(labels()).toEqual([
    'Ir para a questão 1, que vale 0 ponto',
    'Ir para a questão 2, que vale 1,5 ponto',
    'Ir para a questão 3, que vale 0,3 ponto',
  ]);
  screen.rerender(draw({ exercisesPoints: [2] }));
  expect(labels()).toEqual(['Ir para a questão 1, que vale 2 pontos', 'Ir para a questão 2', 'Ir para a questão 3']);
});

it('marks what is missing once the student has tried to hand in, the selected question too', () => {
  const dots = () => screen.queryAllByTestId(/unanswered-exercise-indicator/).map(({ props }) => props.testID.at(-1));
  render(draw({ selectedExerciseIndex: 1 }));
  expect(dots()).toEqual([]);
  screen.rerender(draw({ selectedExerciseIndex: 1, shouldHighlightUnansweredExercises: true }));
  expect(dots()).toEqual(['1', '2']);
  screen.rerender(
    draw({ exerciseAnswerStatusesById: { b: 'answered', c: 'answered' }, shouldHighlightUnansweredExercises: true }),
  );
  expect(dots()).toEqual(['0']);
});

it('begins with the selected question, wherever it was chosen', () => {
  const scrollTo = jest.spyOn(ScrollView.prototype as ScrollViewInstance, 'scrollTo').mockImplementation();
  const offsets = () => scrollTo.mock.calls.splice(0).map(([to]) => (typeof to === 'object' ? to.x : to));
  render(draw({ selectedExerciseIndex: 2 }));
  expect(offsets()).toEqual([]);
  fireEvent(screen.getByLabelText('Menu de questões'), 'layout');
  screen.rerender(draw({ selectedExerciseIndex: 1 }));
  screen.rerender(draw({ selectedExerciseIndex: 1, exercisesPoints: [1, 1, 1] }));
  expect(offsets()).toEqual([96, 48, 108]);
});
