import type { ExerciseV2 } from '../models/ExerciseV2';
import { getAnswerabilityByExerciseId, getAnswerSyncStatus } from './chapterAnswerHelpers';

const exercise = (id: string, ...types: string[]) => ({ id, questions: types.map((type) => ({ type })) }) as ExerciseV2;
const exercises = [
  exercise('essay', 'Essay'),
  exercise('choice', 'MultipleChoice'),
  exercise('both', 'MultipleChoice', 'Essay'),
];
const no = { canAnswer: false };
const aloud = { canAnswer: true, answerVisibility: 'public' };
const alone = { canAnswer: true, answerVisibility: 'private' };

it.each([
  ['a student', true, false, { essay: alone, choice: alone, both: alone }],
  ['a teacher of continuing education', false, true, { essay: aloud, choice: no, both: aloud }],
  ['anybody else', false, false, { essay: no, choice: no, both: no }],
])('tells what %s may answer', (_, canPrivately, canPublicly, expected) => {
  expect(getAnswerabilityByExerciseId(exercises, canPrivately, canPublicly)).toEqual(expected);
});

it.each([
  ['synced', false, {}],
  ['syncPending', true, {}],
  ['syncing', true, { ago: 119 }],
  ['syncError', true, { ago: 121 }],
  ['syncError', true, { ago: 1, lastError: { name: 'Error', message: '' } }],
])('says "%s" of an answer', (status, isWaiting, { ago, lastError }: { ago?: number; lastError?: object }) => {
  const requestTime = ago === undefined ? undefined : new Date(Date.now() - ago * 1000);
  for (const field of ['needsCreate', 'needsDelete']) {
    const syncStatus = { needsCreate: false, needsDelete: false, [field]: isWaiting };
    expect(getAnswerSyncStatus({ syncStatus, requestTime, lastError: lastError as never })).toBe(status);
  }
});
