import { requireRecord } from '@/common/invariant';

export const questionIds = {
  one: ['a-b-c-d-1', 'a-b-c-d-2', 'a-b-c-d-3'],
  two: ['a-b-c-d-4', 'a-b-c-d-5'],
  three: ['a-b-c-d-6'],
};
export const exercises = Object.entries(questionIds).map(([exerciseId, ids]) => ({
  exerciseId,
  allQuestionIds: ids,
  questions: ids.map((questionId) => ({ questionId })),
}));
export const questions = exercises.flatMap(({ exerciseId, allQuestionIds }) =>
  allQuestionIds.map((questionId) => ({ exerciseId, questionId })),
);
export type Question = (typeof questions)[number];
const questionAt = (index: number) => requireRecord(questions[index], 'There is no such question');
/** Two questions of one exercise. */
export const [firstQuestion, secondQuestion] = [questionAt(0), questionAt(1)];

const year = { startDate: new Date('2026-01-01'), endDate: new Date('2027-01-01') };
export const syllabusInterval = { ...year, displayName: '2026', syllabusIds: [], calendarYear: 2026 };
