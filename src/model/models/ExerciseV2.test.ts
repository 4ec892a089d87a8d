/*
 * Follows one exercise record through `load`, down to its questions and their choices, then tests
 * the rules of `Model` on a small class of its own. Loading builds nested models and dates, while
 * the constructor takes values as they are, and the cases hold the two apart.
 */
import { Choice } from './Choice';
import { ExerciseV2 } from './ExerciseV2';
import { Model } from './Model';
import { DrawingQuestion, EssayQuestion, MultipleChoiceQuestion, Question } from './Question';

/**
 * Frozen at the top level only: a write to one of these keys would throw, but one inside
 * `questions` would not.
 */
const record = Object.freeze({
  exerciseId: 'e1',
  id: 'not declared',
  isAuthorial: null,
  questions: [
    {
      questionId: 'q1',
      type: 'MultipleChoice',
      correctChoiceId: 'b',
      choices: [{ id: 'a' }, { id: 'b', content: [] }],
    },
    { questionId: 'q2', type: 'Essay', choices: [{ id: 'a' }] },
    { questionId: 'q3', type: 'Drawing', drawingBackgroundImage: 'map.png' },
    { questionId: 'q4', type: 'Crossword' },
  ],
});

describe('a loaded exercise', () => {
  const exercise = ExerciseV2.load(record);

  it('is built whole, each question as its kind', () => {
    expect(exercise).toBeInstanceOf(ExerciseV2);
    // No class matches "Crossword", so the last question falls to the default branch and is a
    // plain `Question`.
    expect(exercise.questions.map((question) => question.constructor)).toEqual([
      MultipleChoiceQuestion,
      EssayQuestion,
      DrawingQuestion,
      Question,
    ]);
    const [first, second, third] = exercise.questions;
    expect(first).toMatchObject({ correctChoiceId: 'b', choices: [new Choice({ id: 'a' }), { id: 'b' }] });
    // The record of q2 has choices, but `EssayQuestion` doesn't declare them, so they are dropped.
    expect(second).not.toHaveProperty('choices');
    expect(third).toHaveProperty('drawingBackgroundImage', 'map.png');
    expect(exercise.allQuestionIds).toEqual(['q1', 'q2', 'q3', 'q4']);
  });

  it('fills what the record lacks and drops what is not declared', () => {
    expect(exercise).toMatchObject({
      context: [],
      isAuthorial: false,
      chapterAssociations: null,
      thinkingRoutine: null,
    });
    // One key for each entry of `ExerciseV2.fields`. The `id` accessor sits on the prototype and
    // isn't counted, so this number changes with the list.
    expect(Object.keys(exercise)).toHaveLength(21);
    expect(exercise.id).toBe('e1');
    expect(() => {
      exercise.id = 'e2';
    }).toThrow("Can't set id, it is a computed property!");
    expect(exercise.exerciseId).toBe('e1');
  });

  it('is changed by making another from its fields', () => {
    // The spread copies own fields only, so `id` is left out and worked out again from
    // `exerciseId`. The constructor doesn't rebuild the questions, hence the same array below.
    const changed = new ExerciseV2({ ...exercise, editability: 'editable' });
    expect(changed).toMatchObject({ exerciseId: 'e1', editability: 'editable', id: 'e1' });
    expect(changed.questions).toBe(exercise.questions);
    expect(exercise.editability).toBeNull();
  });
});

it('lets the record alone decide the class of a question', () => {
  expect(MultipleChoiceQuestion.load({ questionId: 'q', type: 'Essay' })).toBeInstanceOf(EssayQuestion);
});

describe('a model class', () => {
  class Event extends Model {
    static override readonly fields = [
      { name: 'happenedAt', type: 'date' as const },
      { name: 'count', default: () => 7 },
      { name: 'tags', type: 'array' as const, default: () => [] },
    ];
  }

  it.each([
    [{ happenedAt: '2024-03-04T10:00:00Z' }, { happenedAt: new Date('2024-03-04T10:00:00Z'), count: 7, tags: [] }],
    [
      { happenedAt: '', count: 0, tags: null },
      { happenedAt: '', count: 0, tags: [] },
    ],
    [
      { count: null, other: 1 },
      { happenedAt: null, count: 7, tags: [] },
    ],
  ])('loads %j', (json, fields) => {
    // Only null and undefined give way to a default: a count of 0 stays 0, while null becomes 7.
    // An empty date text is left as it is, not made into an invalid date.
    expect({ ...Event.load(json) }).toEqual(fields);
  });

  it('takes dates as they are in its constructor, and makes each default anew', () => {
    expect(new Event({ happenedAt: '2024-03-04' })).toHaveProperty('happenedAt', '2024-03-04');
    // Fields are set in the order of their declaration, so index 2 is `tags`. Were the default one
    // shared array, a tag added to one event would show in the other.
    const [first, second] = [new Event(), new Event()].map((event) => Object.values(event)[2]);
    expect(first).not.toBe(second);
  });
});
