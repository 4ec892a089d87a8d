/*
 * Builds the sample exercises, the student and the store that the exercise pages draw from. Plain
 * question objects are loaded into ExerciseV2 models, and createExerciseStore then dispatches
 * answers whose ids must match those questions.
 */
import { applyMiddleware, createStore } from 'redux';
import { modifyCellsInPlace } from '@/model/adapters/cellPreparation';
import { ExerciseV2 } from '@/model/models/ExerciseV2';
import { User } from '@/model/models/User';
import { appReducer } from '@/store/appReducer';
import { createDeferredActions } from '@/store/deferredActions';

/**
 * The content is also the cell's id, so equal texts give equal ids. A fresh array is made per
 * call, so the in-place change touches no other sample.
 */
const text = (content: string) => modifyCellsInPlace([{ id: content, type: 'TextCell', content: `<p>${content}</p>` }]);

/**
 * Each text doubles as the id of its choice. ExercisePieces looks for 'sol' in that id, which
 * occurs in the first text alone, so that one gets the rate 0.4 and the others 0.07.
 */
const options = [
  'Porque o sol aquece a água dos rios e dos mares, e ela sobe como vapor.',
  'Porque faz frio.',
  'Porque as nuvens se movem.',
];
const choice = {
  questionId: 'escolha',
  type: 'MultipleChoice',
  wording: text('Por que a água dos rios chega às nuvens?'),
  choices: options.map((option) => ({ id: option, content: text(option) })),
  correctChoiceId: options[0],
  solution: text('O calor transforma a água em vapor. Esse passo do ciclo se chama evaporação.'),
};
const essay = {
  questionId: 'texto',
  type: 'Essay',
  wording: text('Explique com as suas palavras de onde vem a chuva.'),
  solution: text('O vapor esfria, forma as nuvens e cai.'),
};
/**
 * Keeps the type and solution of essay; the spread must come first so that the new id and wording
 * win.
 */
const photo = {
  ...essay,
  questionId: 'fotos',
  wording: text('Desenhe o ciclo da água no caderno e envie fotos dele.'),
};

const load = (exerciseId: string, fields: object) => ExerciseV2.load({ exerciseId, ...fields });

export const exercises = {
  choice: load('escolha', { questions: [choice], origin: 'ENEM', year: 2019, isAdaptationOfOriginal: true }),
  withoutSolution: load('gabarito', { questions: [{ ...choice, solution: [] }], isNew: true, exclusive: true }),
  essay: load('texto', { questions: [essay] }),
  compound: load('composto', {
    context: text('Leia: a água evapora, forma as nuvens e volta como chuva.'),
    questions: [choice, essay, photo],
    isAuthorial: true,
  }),
};

export const student = User.load({ membershipId: 'lia', name: 'Lia Campos', roles: ['student'] });

/**
 * The memberId must equal the student's membershipId for these to count as the student's own
 * answers.
 */
const answer = { memberId: 'lia', photoURIs: [], attachments: [] };

/** The store of a student who has answered some exercises. */
export function createExerciseStore() {
  // Reducing undefined yields the initial state, in which the user is then replaced by the
  // student.
  const before = { ...appReducer(undefined, { type: 'PRIME_STATE' }), user: student };
  const store = createStore(appReducer, before, applyMiddleware(createDeferredActions()));
  const choose = (exerciseId: string, choiceId?: string) =>
    store.dispatch({
      type: 'NEW_CHAPTER_ANSWER',
      answer: { ...answer, activityId: 'respondido', exerciseId, questionId: 'escolha', choiceId },
    });
  // One wrong choice, since options[0] is correct, and then the right one for the exercise without
  // a solution.
  choose('escolha', options[1]);
  choose('gabarito', options[0]);
  const written = { ...answer, activityId: 'respondido', exerciseId: 'texto', questionId: 'texto' };
  store.dispatch({
    type: 'NEW_CHAPTER_ANSWER',
    answer: { ...written, textAnswer: 'A água dos rios sobe, esfria lá no alto e cai de novo como chuva.' },
  });
  return store;
}
