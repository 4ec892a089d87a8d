import { render } from '@testing-library/react-native';
import { memo } from 'react';
import { ChapterExerciseContextProvider, type ChapterExercises, useChapterExercises } from './useChapterExercises';

const values: ChapterExercises = {
  chapterId: 'chapter',
  collectionId: 'collection',
  canAnswerExercise: true,
  has2020Features: true,
  cardExercises: [],
  questionIdsDisplayingSolutions: new Set(),
  onQuestionSolutionDisplayToggle: () => undefined,
  showCheckSolutionButton: () => () => true,
  getSolutionInfoText: () => null,
};

const heard: unknown[] = [];
const Reader = memo(function Reader() {
  const chapter = useChapterExercises();
  heard.push([chapter?.canAnswerExercise, chapter?.chapterId]);
  return null;
});

test('the exercises of a chapter hear of it, and only of changes', () => {
  const reader = <Reader />;
  const draw = (fields?: Partial<ChapterExercises>) => (
    <ChapterExerciseContextProvider {...values} {...fields}>
      {reader}
    </ChapterExerciseContextProvider>
  );
  const view = render(reader);
  expect(heard).toEqual([[undefined, undefined]]);
  view.rerender(draw());
  view.rerender(draw());
  view.rerender(draw({ canAnswerExercise: false }));
  expect(heard.slice(1)).toEqual([
    [true, 'chapter'],
    [false, 'chapter'],
  ]);
});
