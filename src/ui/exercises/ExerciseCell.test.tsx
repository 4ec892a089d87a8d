import { render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { makeExercise } from '@/model/activities/fixtures';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { appReducer } from '@/store/appReducer';
import { BoxTypeContextProvider } from '../cells/BoxTypeContext';
import { ExerciseCell } from './ExerciseCell';
import { ExerciseRenderer, type ExerciseRendererProps } from './ExerciseRenderer';
import { ChapterExerciseContextProvider, type ChapterExercises } from './useChapterExercises';

const simple = makeExercise('simple', 'Essay');
const compound = makeExercise('compound', 'MultipleChoice', 'Essay', 'Essay');
const inks = { primaryColor: '#000000', secondaryColor: '#000000' };

const chapter: ChapterExercises = {
  chapterId: 'chapter',
  collectionId: 'collection',
  canAnswerExercise: true,
  has2020Features: true,
  cardExercises: [makeExercise('first', 'Essay'), simple, compound],
  questionIdsDisplayingSolutions: new Set(),
  onQuestionSolutionDisplayToggle: () => undefined,
  showCheckSolutionButton: (isOnlyAfterCheckout) => () => !isOnlyAfterCheckout,
  getSolutionInfoText: (_exerciseId, _questionId, boxType) => `Nota: ${boxType}`,
};

const draw = (children: ReactNode) => render(<Provider store={createStore(appReducer)}>{children}</Provider>);

function drawCell(exercise: ExerciseV2 | undefined, boxType: string, given?: Partial<ChapterExercises>) {
  const cells = [compound, simple].map((one) => ({ id: one.id, type: 'ExerciseCell' as const, exercise: one }));
  const box = (
    <BoxTypeContextProvider boxType={boxType} cells={cells}>
      <ExerciseCell cell={{ id: 'c', type: 'ExerciseCell', exercise }} look={{ ...inks, scale: 1 }} />
    </BoxTypeContextProvider>
  );
  draw(
    given ? (
      <ChapterExerciseContextProvider {...chapter} {...given}>
        {box}
      </ChapterExerciseContextProvider>
    ) : (
      box
    ),
  );
  const signs = ['Questão 02', 'Questão 03', 'VER RESOLUÇÃO', 'Tentar novamente', 'Nota: exercise', 'Nota: practice'];
  return [
    screen.queryAllByText(/Responda aqui/).length,
    ...signs.filter((sign) => screen.queryAllByText(sign).length > 0),
  ];
}

test.each([
  ['numbered in its chapter', simple, 'it_is_your_turn_v2', {}, [1, 'Questão 02', 'Nota: exercise']],
  [
    'in practice, where solutions open at once',
    simple,
    'practice_exercises',
    {},
    [1, 'Questão 02', 'VER RESOLUÇÃO', 'Nota: practice'],
  ],
  [
    'whose solution was opened, and has not come',
    simple,
    'practice_exercises',
    { questionIdsDisplayingSolutions: new Set(simple.allQuestionIds) },
    [1, 'Questão 02', 'Tentar novamente', 'Nota: practice'],
  ],
  ['of several questions', compound, 'it_is_your_turn_v2', {}, [2, 'Questão 03', 'Nota: exercise']],
  [
    'of several questions, in an old chapter',
    compound,
    'it_is_your_turn_v2',
    { has2020Features: false },
    [0, 'Questão 03', 'Nota: exercise'],
  ],
  [
    'that its reader may not answer',
    simple,
    'it_is_your_turn_v2',
    { canAnswerExercise: false },
    [0, 'Questão 02', 'Nota: exercise'],
  ],
  ['outside of a chapter: numbered in its box', simple, 'it_is_your_turn_v2', undefined, [0, 'Questão 02']],
  ['that is missing', undefined, 'it_is_your_turn_v2', {}, [0]],
])('an exercise %s', (_, exercise, boxType, given, expected) => {
  expect(drawCell(exercise, boxType, given)).toEqual(expected);
});

test.each<[string, Partial<ExerciseRendererProps>, string[]]>([
  ['its number', { index: 4 }, ['Questão 05', '5.a)', '5.b)', '5.c)']],
  ['none', {}, ['a)', 'b)', 'c)']],
  ['a hidden one', { index: 4, showExerciseNumber: false }, ['5.a)', '5.b)', '5.c)']],
])('the questions of an exercise with %s', (_, props, expected) => {
  draw(<ExerciseRenderer {...inks} exercise={compound} {...props} />);
  expect(screen.getAllByTestId('numbering').map(({ props: { children } }) => children)).toEqual(expected);
});

test('an exercise tells what it is worth, where it comes from and how it is used', () => {
  draw(
    <ExerciseRenderer
      {...inks}
      areAnswersPublic
      exercise={makeExercise('one', 'MultipleChoice', 'Essay')}
      getChoiceRate={({ id }) => (id === 'a' ? 0.07 : 0)}
      index={0}
      pointsByQuestionId={{ 'one-1': 2, 'one-2': 0.25 }}
      showPracticeExerciseTag
      showUsedOnHomeworkTag
    />,
  );
  const texts = [
    ' (2,25 pontos)',
    ' (2,0 pontos)',
    ' (0,25 ponto)',
    '07% da turma escolheu A',
    '00% da turma escolheu B',
  ];
  const tags = [
    'Compartilhada',
    'Exclusiva para profs.',
    'Usou em atividade',
    'Dissertativa',
    'Pratique',
    'Nas páginas',
  ];
  const shown = [...texts, ...tags].filter((text) => screen.queryByText(text.trim()));
  expect(shown).toEqual([...texts.slice(0, 4), 'Compartilhada', 'Usou em atividade', 'Dissertativa', 'Pratique']);

  draw(<ExerciseRenderer {...inks} exercise={makeExercise('unused', 'Essay')} />);
  expect(screen.queryByText('Usou em atividade')).toBeNull();
});
