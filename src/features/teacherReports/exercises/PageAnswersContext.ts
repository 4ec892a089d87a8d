import { createContext, useContext, useMemo } from 'react';
import { getStudentsWhoDeliveredHomework } from '@/data/selectors/activityReports';
import { getAnswersToQuestion, type StudentAnswer } from '@/model/answers/getAnswersToQuestion';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { useAppSelector } from '@/store/hooks';
import { useGrowingCount } from '../corrections/useGrowingCount';

/** The answers of a page that are drawn so far, keyed by question id. Each frame adds a few more. */
export const PageAnswersContext = createContext<Record<string, StudentAnswer[]>>({});

export const usePageAnswers = (questionId: string) => useContext(PageAnswersContext)[questionId] ?? [];

/** The answers to an exercise, or those of one student alone. A page beside the one in view gets only the first few. */
export function useGrowingAnswers(activityId: string, exercise: ExerciseV2, studentId?: string | null) {
  const students = useAppSelector((state) => getStudentsWhoDeliveredHomework(state, activityId));
  const answersByMember = useAppSelector(({ answers }) => answers[activityId]);
  const all = useMemo(() => {
    const shown = students.filter(({ membershipId }) => !studentId || membershipId === studentId);
    return exercise.questions.map((question) => ({
      questionId: question.questionId,
      answers: getAnswersToQuestion(exercise.exerciseId, question, shown, answersByMember),
    }));
  }, [answersByMember, exercise, students, studentId]);
  const count = useGrowingCount(all.flatMap(({ answers }) => answers).length);

  return useMemo(() => {
    let left = count;
    const drawn = all.map(({ questionId, answers }) => {
      const begun = answers.slice(0, left);
      left -= begun.length;
      return [questionId, begun] as const;
    });
    return Object.fromEntries(drawn);
  }, [all, count]);
}
