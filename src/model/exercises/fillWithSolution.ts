import { weakMapMemoize } from 'reselect';
import { changeItems } from '@/common/changes';
import { ExerciseV2 } from '@/model/models/ExerciseV2';
import { type ExerciseQuestion, Question } from '@/model/models/Question';
import type { ExerciseSolution } from '@/model/records/exercise';

/**
 * Adds the right choices and worked solutions that the exercise lacks. The same exercise and solution always give the
 * same copy: screens find parts of an exercise by identity.
 */
export const fillWithSolution = weakMapMemoize((exercise: ExerciseV2, solution?: ExerciseSolution): ExerciseV2 => {
  const questions = changeItems(exercise.questions, (question) =>
    fillQuestion(
      question,
      solution?.questions.find(({ questionId }) => questionId === question.questionId),
    ),
  );
  return questions === exercise.questions ? exercise : new ExerciseV2({ ...exercise, questions });
});

function fillQuestion(question: ExerciseQuestion, known?: ExerciseQuestion): ExerciseQuestion {
  const lacksSolution = question.solution.length === 0 && known && known.solution.length > 0;
  const lacksKey = question.type === 'MultipleChoice' && !question.correctChoiceId;
  const correctChoiceId = lacksKey && known?.type === 'MultipleChoice' && known.correctChoiceId;
  if (!lacksSolution && !correctChoiceId) return question;
  return Question.load({
    ...question,
    ...(lacksSolution && { solution: known.solution }),
    ...(correctChoiceId && { correctChoiceId }),
  });
}
