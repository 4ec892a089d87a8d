/*
 * Decides whether a page gets the switch that shows or hides all its solutions. The exercises come
 * from the card and their solutions from the store, by way of the chapter. The switch itself keeps
 * no state.
 */
import { useMemo } from 'react';
import { getChapterSolutions } from '@/data/selectors/chapterSolutions';
import { exercisesInContent } from '@/model/chapters/exercisesInContent';
import { fillWithSolution } from '@/model/exercises/fillWithSolution';
import { isSolved } from '@/model/exercises/solutionParts';
import type { ContentCard } from '@/model/models/ContentCard';
import { useAppSelector } from '@/store/hooks';
import { SolutionsToggleFooter } from '../exercises/SolutionsToggleFooter';
import { useChapterExercises } from '../exercises/useChapterExercises';

interface PageSolutionsProps {
  card: ContentCard;
  areShown: boolean;
  onToggle(cardId: string): void;
}

/** Opens all solutions of a page at once, in chapters whose questions don't offer their own. */
export function PageSolutions({ card, areShown, onToggle }: PageSolutionsProps) {
  const chapter = useChapterExercises();
  // Without a chapter this is falsy, and the exercises are then checked with what they contain
  // themselves.
  const solutions = useAppSelector((state) => chapter && getChapterSolutions(state, chapter));
  // A single solved question on the page is enough for the switch to appear.
  const hasSolution = useMemo(
    () =>
      exercisesInContent(card).some((exercise) =>
        fillWithSolution(exercise, solutions?.[exercise.id]).questions.some(isSolved),
      ),
    [card, solutions],
  );
  // Has to stay below the hooks, which must run in the same order on each render.
  if (chapter?.has2020Features || !hasSolution) return null;
  return <SolutionsToggleFooter value={areShown} onPress={() => onToggle(card.id)} />;
}
