import { range } from 'es-toolkit';
import { modifyCellsInPlace } from '@/model/adapters/cellPreparation';
import { Chapter } from '@/model/models/Chapter';
import { Question } from '@/model/models/Question';
import type { ExerciseSolution, QuestionType } from '@/model/records/exercise';

/** The exercises of the chapter, each by the types of its questions. */
export const kinds: QuestionType[][] = [
  ['MultipleChoice'],
  ['Essay'],
  ['MultipleChoice', 'MultipleChoice'],
  ['MultipleChoice', 'Essay'],
  ['Drawing'],
  ['MultipleChoice'],
];

const text = (content: string) => modifyCellsInPlace([{ id: content, type: 'TextCell', content: `<p>${content}</p>` }]);
const makeExercise = (at: number, types: QuestionType[]) => ({
  exerciseId: `e${at}`,
  questions: types.map((type, place) => ({
    questionId: `q-a-b-${at}-${place}`,
    type,
    wording: text(`Pergunta ${at + 1}.${place + 1}`),
    ...(type === 'MultipleChoice' && { choices: ['a', 'b'].map((id) => ({ id, content: text(`Escolha ${id}`) })) }),
  })),
});
const classroomExercises = kinds.map((types, at) => makeExercise(at, types));
/** Exercises with one question each. */
export const makeExercises = (count: number, type: QuestionType = 'MultipleChoice') =>
  range(count).map((at) => makeExercise(at, [type]));

const solved = { correctChoiceId: 'b', solution: text('Assim.') };
/** The solutions, which the app fetches apart from the chapter. "b" is right everywhere. */
export const solutions: Record<string, ExerciseSolution> = Object.fromEntries(
  classroomExercises.map(({ exerciseId: id, questions }) => [
    id,
    { id, questions: questions.map((one) => Question.load(Object.assign({}, one, solved))) },
  ]),
);

export const makePractisedChapter = (fields: object = {}) =>
  Chapter.load({
    id: 'chapter',
    collectionId: 'book',
    versionId: 'v1',
    title: 'A água',
    subject: { id: 's1', name: 'Ciências', color: '#123456', secondaryColor: '#654321' } as never,
    classroomExercises,
    ...fields,
  });
