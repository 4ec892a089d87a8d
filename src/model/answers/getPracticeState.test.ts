import { makeAnswer, makeExercise } from '@/model/activities/fixtures';
import { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { QuestionType } from '@/model/records/exercise';
import { getPracticeState } from './getPracticeState';

const choose = (place: number, choiceId: string, fields = {}) =>
  makeAnswer('one', { questionId: `one-${place}`, choiceId, ...fields });
const type = (textAnswer: string | null, fields = {}) => makeAnswer('one', { textAnswer, ...fields });
const final = { isFinal: true };

const kinds = {
  'a choice': ['MultipleChoice'],
  'two choices': ['MultipleChoice', 'MultipleChoice'],
  'a choice with an essay': ['MultipleChoice', 'Essay'],
  'an essay': ['Essay'],
  'a drawing': ['Drawing'],
} satisfies Record<string, QuestionType[]>;

test.each<[keyof typeof kinds, string, ReturnType<typeof makeAnswer>[], boolean, string | null]>([
  ['a choice', 'untouched', [], false, null],
  ['a choice', 'answered', [choose(1, 'b')], true, null],
  ['a choice', 'right', [choose(1, 'b', final)], true, 'correctChoice'],
  ['a choice', 'wrong', [choose(1, 'a', final)], true, 'wrongChoice'],
  ['a choice', 'solved before it was answered', [type(null, final)], false, 'wrongChoice'],
  ['a choice', 'chosen before an update took that choice away', [choose(1, 'gone')], false, null],
  ['a choice', 'confirmed before an update put another question there', [choose(9, 'b', final)], false, null],
  ['two choices', 'untouched', [], false, null],
  ['two choices', 'half done', [choose(1, 'b')], false, null],
  ['two choices', 'answered', [choose(1, 'b'), choose(2, 'b')], true, null],
  ['two choices', 'right, one of them confirmed', [choose(1, 'b'), choose(2, 'b', final)], true, 'correctChoice'],
  ['two choices', 'right in the first only', [choose(1, 'b', final), choose(2, 'a')], true, 'wrongChoice'],
  ['two choices', 'right, and there were three', [1, 2, 9].map((at) => choose(at, 'b', final)), true, 'correctChoice'],
  ['a choice with an essay', 'half done', [choose(1, 'b')], false, null],
  ['a choice with an essay', 'half done, the text alone', [type('Sim')], false, null],
  [
    'a choice with an essay',
    'answered, the text last',
    [choose(1, 'b', { recordedAt: new Date(0) }), type('Sim')],
    true,
    null,
  ],
  ['a choice with an essay', 'confirmed', [choose(1, 'a'), type('Sim', final)], true, 'essay'],
  ['an essay', 'untouched', [], false, null],
  ['an essay', 'half done', [type(' \u200e ')], false, null],
  ['an essay', 'answered', [type('Sim')], true, null],
  ['an essay', 'confirmed', [type('Sim', final)], true, 'essay'],
  ['a drawing', 'untouched', [], false, null],
  ['a drawing', 'answered', [makeAnswer('one', { photoURIs: ['a.jpg'] })], true, null],
  ['a drawing', 'confirmed', [type('', final)], false, 'essay'],
])('%s, %s', (kind, _, answers, isAnswered, correctness) => {
  const state = getPracticeState(makeExercise('one', ...kinds[kind]), { one: answers });
  expect(state).toMatchObject({ isAnswered, correctness, isConfirmed: answers.some(({ isFinal }) => isFinal) });
});

test('the text and each choice are told, and nothing is wrong without a key', () => {
  const withoutKey = ExerciseV2.load({
    exerciseId: 'one',
    questions: [1, 2].map((place) => ({ questionId: `one-${place}`, type: 'MultipleChoice', choices: [{ id: 'a' }] })),
  });
  const answers = { one: [choose(1, 'a', final), type('Acho que sim')] };
  expect(getPracticeState(withoutKey, answers)).toEqual({
    text: 'Acho que sim',
    choiceIdByQuestionId: { 'one-1': 'a' },
    isAnswered: false,
    isConfirmed: true,
    correctness: null,
  });
});
