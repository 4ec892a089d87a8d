import { useMemo } from 'react';
import { getChapterSolutions } from '@/data/selectors/chapterSolutions';
import { exercisesInContent } from '@/model/chapters/exercisesInContent';
import { fillWithSolution } from '@/model/exercises/fillWithSolution';
import type { ContentCard } from '@/model/models/ContentCard';
import type { ExerciseQuestion } from '@/model/models/Question';
import { useAppSelector } from '@/store/hooks';
import { SolutionsToggleFooter } from '../cards/SolutionsToggleFooter';
import { useChapterExercises } from '../exercises/ChapterExerciseContext';

interface PageSolutionsProps {
  card: ContentCard;
  areShown: boolean;
  onToggle(cardId: string): void;
}

/** Opens all solutions of a page at once, in chapters whose questions don't offer their own. */
export function PageSolutions({ card, areShown, onToggle }: PageSolutionsProps) {
  const chapter = useChapterExercises();
  const { chapterId, syllabusId } = chapter ?? {};
  const solutions = useAppSelector((state) =>
    chapterId && syllabusId ? getChapterSolutions(state, { chapterId, syllabusId }) : undefined,
  );
  const isSolved = useMemo(
    () =>
      exercisesInContent(card).some((exercise) =>
        fillWithSolution(exercise, solutions?.[exercise.id]).questions.some(hasSolution),
      ),
    [card, solutions],
  );
  if (chapter?.has2020Features || !isSolved) return null;
  return <SolutionsToggleFooter value={areShown} onPress={() => onToggle(card.id)} />;
}

const hasSolution = (question: ExerciseQuestion) =>
  question.solution.length > 0 || (question.type === 'MultipleChoice' && !!question.correctChoiceId);
