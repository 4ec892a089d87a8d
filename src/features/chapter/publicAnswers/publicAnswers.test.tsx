/*
 * Tests the answers shown under an exercise, from loading to the reader's own answer.
 * `openAnswers` finds a real exercise in the sample school and can replace the school's reply with
 * made-up answers, built on a real one so that they keep its shape. The tests then check the
 * counts, names and messages on screen, and for the reader's own answer also what the school has
 * stored.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { range } from 'es-toolkit';
import { useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { markChapterAnswerAsFinal, saveChapterAnswer } from '@/actions/answers/answers';
import { loadChapterAnswers } from '@/actions/answers/chapterAnswersSync';
import { openSignedIn } from '@/app/testing/openSignedIn';
import { ArrowKeyScrollView } from '@/kit/lists/ArrowKeyScrollView';
import { seeDialog } from '@/kit/testing/seeDialog';
import { continuingEducationCollectionId } from '@/model/chapters/collections';
import { ExercisePublicAnswersContainer } from './ExercisePublicAnswersContainer';

/**
 * The end of the address that loads everyone's answers; faults on it leave the reader's own
 * answers alone.
 */
const path = '/all-i-have-access';

/**
 * The scroll view around the container is what lets a test scroll to the end.
 */
const Question = (place: { chapterId: string; exerciseId: string }) => (
  <ArrowKeyScrollView ref={useRef<ScrollViewInstance>(null)} testID="question">
    <ExercisePublicAnswersContainer {...place} />
  </ArrowKeyScrollView>
);

/** Opens an exercise of the continuing education book, with the answers of the sample school or with `answers`. */
async function openAnswers(title: string, answers?: object[], username = 'caio') {
  const app = await openSignedIn(username);
  const book = app.state().collections.objects[continuingEducationCollectionId];
  const chapterId = book?.chapterDescriptions.find((one) => one.title === title)?.id ?? '';
  const { get } = await app.school.as(username);
  const { body } = await get(`/chapter-answers/${chapterId}${path}?include_other_orgs=true`);
  // Takes the exercise of the first answer, so the chapter must have at least one in the sample
  // school.
  const exerciseId = body[0].exercise_id;
  if (answers) {
    // Later fields win: an answer at place 2 gets the member 'm2' unless it brings its own
    // `member_id`. An empty object thus becomes a copy of the real answer by another member.
    const sent = answers.map((answer, place) => ({ ...body[0], member_id: `m${place}`, ...answer }));
    // Despite its kind, this fault has status 200, so the app receives `sent` as an ordinary
    // reply.
    app.school.control.fault({ path, kind: 'fail', status: 200, body: sent });
  }
  app.show(<Question chapterId={chapterId} exerciseId={exerciseId} />);
  await app.settle();
  return { ...app, place: { activityId: chapterId, exerciseId, questionId: null } };
}

/**
 * Settles at least once, and again for as long as a sending or loading indicator is on screen.
 */
async function sent(settle: () => Promise<unknown>) {
  do await settle();
  while (screen.queryByText('Enviando...') ?? screen.queryByLabelText('Carregando'));
}
/**
 * Counts cards by their line with the date, so an answer without a date is not counted.
 */
const countCards = () => screen.queryAllByText(/^Resposta enviada/).length;

test('an elective is answered across schools, whose names are told; who has left has none', async () => {
  await openAnswers('Uma horta eletiva');
  expect(screen.getByText('Respostas (3)')).toBeTruthy();
  // The parenthesized name has several children in one `Text`, so they are joined before
  // comparing.
  expect(screen.getAllByText(/^\(.+\)$/).map(({ props }) => props.children.join(''))).toEqual(
    expect.arrayContaining(['(Curso Maré Alta)', '(Colégio Beira-Rio)']),
  );
  expect(screen.getByText('Autoria desconhecida')).toBeTruthy();
});

test('an answer that was given on another device stands on top, once', async () => {
  const { dispatch, place, settle } = await openAnswers('Uma horta eletiva', undefined, 'otto');
  // Loads the reader's own answers too, so the same answer is now known from two sources and must
  // still be drawn once.
  await act(() => dispatch(loadChapterAnswers(place.activityId, continuingEducationCollectionId)));
  await settle();
  expect([screen.getByText('Respostas (3)'), screen.getByTestId('kebab')]).toHaveLength(2);
  expect(screen.getAllByText(/^Otto/)).toHaveLength(1);
});

test('of 500 answers few are drawn at first, and more as the reader comes to the end', async () => {
  const app = await openAnswers(
    'Perguntas que abrem',
    range(500).map(() => ({})),
  );
  expect(screen.getByText('Respostas (500)')).toBeTruthy();
  const atFirst = countCards();
  // The bound is looser than the portion of 20, so that it leaves room for a somewhat larger
  // portion.
  expect(atFirst).toBeLessThan(40);
  // A window 600 high at offset 2000 in content 2000 high is past the end, which calls for more
  // cards.
  const layoutMeasurement = { height: 600, width: 390 };
  fireEvent.scroll(screen.getByTestId('question'), {
    nativeEvent: { contentOffset: { x: 0, y: 2000 }, contentSize: { height: 2000, width: 390 }, layoutMeasurement },
  });
  await app.settle();
  expect(countCards()).toBeGreaterThan(atFirst);
});

test('odd answers are drawn as far as they go', async () => {
  // Seven answers go in and five are counted. The null author and the empty name both appear as
  // 'Autoria desconhecida', and the two answers of the member 'twice' both stay.
  await openAnswers('Perguntas que abrem', [
    { author: null, text_answer: null },
    { author: { full_name: '' }, recorded_at: null },
    { member_id: 'twice', text_answer: 'Uma' },
    { member_id: 'twice', text_answer: 'Outra' },
    { attachments: [{ type: 'uri', uri: 'javascript:alert(1)' }] },
    { attachments: null, is_final: false },
    { exercise_id: 'another' },
  ]);
  expect(screen.getByText('Respostas (5)')).toBeTruthy();
  expect(screen.getAllByText('Autoria desconhecida').length).toBe(2);
  expect([screen.getByText('Uma'), screen.getByText('Outra')]).toHaveLength(2);
});

test('an own answer tells how far it is, can be sent again, and be taken back', async () => {
  const { dispatch, place, school, settle } = await openAnswers('Perguntas que abrem', []);
  expect(screen.queryByText(/^Respostas/)).toBeNull();
  // Comes before the next fault is set, so that the clearing can't take that one away as well.
  school.control.clear();
  // Only the first POST fails, so the retry below can succeed.
  school.control.fault({ path: '/chapter-answers/', method: 'POST', kind: 'fail', status: 500, times: 1 });
  await act(async () => {
    // The answer is saved first and then marked as final, in the same order as when the form sends
    // it.
    dispatch(saveChapterAnswer({ ...place, photoURIs: [], attachments: [], textAnswer: 'Assim' }));
    dispatch(markChapterAnswerAsFinal(place));
  });
  await settle();
  fireEvent.press(screen.getByText('Erro no envio. Clique para tentar novamente'));
  await sent(settle);
  expect([screen.getByText('Respostas (1)'), screen.getByText('Assim')]).toHaveLength(2);
  // Asks the school itself and not the app's store, which shows whether sending and deleting
  // really arrived.
  const readMine = async () =>
    (await (await school.as('caio')).get(`/chapter-answers/${place.activityId}/by-me`)).body.length;
  expect(await readMine()).toBe(1);

  fireEvent.press(screen.getByTestId('kebab'));
  await seeDialog();
  fireEvent.press(screen.getByText('Excluir resposta'));
  await waitFor(() => expect(screen.queryAllByText('Assim')).toHaveLength(0));
  // The card may vanish before the school has deleted the answer, so the school is asked until it
  // has none.
  await waitFor(async () => expect(await readMine()).toBe(0));
});

// An object in place of the list stands for the unreadable reply. `as const` keeps each `kind` a
// literal type, as the fault needs.
test.each([
  ['unreadable', 'Aconteceu um erro inesperado', { kind: 'fail', status: 200, body: {} }],
  ['lost', 'Carregar respostas compartilhadas', { kind: 'refuse connection' }],
] as const)('without the answers of others, since they are %s, the own one stays', async (_, text, fault) => {
  // The fault is set during sign-in, before the question is shown.
  const app = await openSignedIn('caio', ({ school }) => school.control.fault({ path, ...fault }));
  const place = { activityId: 'c1', exerciseId: 'e1', questionId: null };
  await act(async () => {
    app.dispatch(saveChapterAnswer({ ...place, photoURIs: [], attachments: [], textAnswer: 'Assim' }));
    app.dispatch(markChapterAnswerAsFinal(place));
  });
  app.show(<Question chapterId="c1" exerciseId="e1" />);
  await sent(app.settle);
  // The message about the others' answers stands beside the reader's own one and does not replace
  // it.
  expect([screen.getByText('Assim'), screen.getByText(text)]).toHaveLength(2);
});
