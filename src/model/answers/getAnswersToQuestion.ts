import { sortBy } from 'es-toolkit';
import type { ActivityAnswer } from '@/model/models/ActivityAnswer';
import type { ExerciseQuestion } from '@/model/models/Question';
import type { Member } from '@/model/records/people';
import { type AnswersByExerciseId, getAnswer } from './getAnswer';
import { getQuestionChoiceNameById } from './questions';

export interface StudentAnswer {
  student: Member;
  answer: ActivityAnswer;
  /** The letter of the choice; null for an answer without a choice. */
  choice: string | null;
}

/** What these students answered, sorted by the letters of their choices, if there are any, and then by name. */
export function getAnswersToQuestion(
  exerciseId: string,
  question: ExerciseQuestion,
  students: readonly Member[],
  answersByMember: Readonly<Record<string, AnswersByExerciseId<ActivityAnswer>>> = {},
): StudentAnswer[] {
  const letters = getQuestionChoiceNameById(question) ?? {};
  const given = students.flatMap((student) => {
    const answer = getAnswer(answersByMember[student.membershipId], exerciseId, question.questionId);
    return answer ? { student, answer, choice: letters[answer.choiceId ?? ''] || null } : [];
  });
  return sortBy(given, [({ choice }) => !choice, ({ choice }) => choice ?? '', ({ student }) => student.name]);
}
