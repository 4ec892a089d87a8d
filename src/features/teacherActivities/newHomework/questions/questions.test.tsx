/*
 * Renders the question page inside a small parent that holds the selection and the page index, so
 * that callbacks really change the props. The helpers press and swipe, then move a fake clock on
 * until the effects have come. The tests cover the answer kind sheet over a whole session, how
 * many cards are drawn, and unusual data that must still give a usable page.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { range } from 'es-toolkit';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Provider } from 'react-redux';
import { eventBus } from '@/common/eventBus';
import { makeExercise } from '@/model/activities/fixtures';
import { selectExercise, startHomework } from '@/model/activities/wizardHomework';
import { Chapter } from '@/model/models/Chapter';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { AnswerKind } from '@/model/records/activity';
import { createTestStore } from '@/store/fixtures';
import * as filling from '@/ui/exercises/useFilledExercise';
import { HomeworkExerciseSelection } from './HomeworkExerciseSelection';

// Presses act through timers, so the clock must be fake before anything is rendered; `pass` moves
// it on.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const none: ReadonlySet<string> = new Set();
const nothing = () => undefined;
const chapter = Chapter.load({ id: 'chapter', collectionId: 'book', versionId: 'v1', title: 'A água' });

/** Keeps the selection as the wizard does. */
function Selection({ exercises, given }: { exercises: ExerciseV2[]; given: Record<string, AnswerKind | null> }) {
  const [index, setIndex] = useState(0);
  const [homework, setHomework] = useState(() => ({
    ...startHomework({ authorId: 'caio', chapterId: 'chapter', syllabusId: 'syllabus' }),
    answerKindByExerciseId: given,
  }));
  // Made once, so the handlers stay the same from render to render. They use the updater form of
  // `setHomework` because they would otherwise keep working on the first selection.
  const [on] = useState(() => ({
    onCheckedExerciseChange: (exercise: ExerciseV2, isChecked: boolean) =>
      setHomework((now) => ({ ...now, ...selectExercise(now, exercises, exercise, isChecked, null) })),
    onAnswerKindChange: (id: string, kind: AnswerKind) =>
      setHomework((now) => ({ ...now, answerKindByExerciseId: { ...now.answerKindByExerciseId, [id]: kind } })),
  }));
  return (
    <HomeworkExerciseSelection
      {...on}
      answerKindBySelectedExerciseId={homework.answerKindByExerciseId}
      chapter={chapter}
      currentExerciseIndex={index}
      exercises={exercises}
      onClose={nothing}
      onCurrentExerciseIndexChange={setIndex}
      onExercisesSubmit={nothing}
      onReportProblemButtonPress={nothing}
      primaryColor="#123456"
      showReportProblemButton
      syllabusId="syllabus"
      usedExerciseIds={none}
    />
  );
}

/** Waits for what a press does: it acts only in the next frame, and its effects may take up to a second. */
async function pass() {
  // Two acts rather than one of 1020 ms: React applies what the first frame did before the clock
  // runs on for the effects.
  for (const ms of [20, 1000]) await act(() => jest.advanceTimersByTimeAsync(ms));
}

/**
 * `given` is the selection that the page starts with, by exercise id.
 */
async function open(exercises: ExerciseV2[], given: Record<string, AnswerKind | null> = {}) {
  render(
    <Provider store={createTestStore() as never}>
      <Selection exercises={exercises} given={given} />
    </Provider>,
  );
  await pass();
}

/**
 * `place` picks among equal texts, because cards beside the current one are drawn too and each has
 * its own tick.
 */
async function press(text: string, place = 0) {
  fireEvent.press(screen.getAllByText(text)[place] as never);
  await pass();
}

function swipe(place: number) {
  const pager = screen.getByTestId('pager');
  // The pager tells the page from the offset, so page 2 lies at twice its width. Nothing is
  // awaited here: the caller needs `pass` afterwards.
  const x = place * StyleSheet.flatten(pager.props.style).width;
  fireEvent(pager, 'scrollBeginDrag');
  fireEvent(pager, 'momentumScrollEnd', { nativeEvent: { contentOffset: { x, y: 0 } } });
}

const isThere = (text: string | RegExp) => screen.queryByText(text) !== null;
/**
 * A button without an accessibility state counts as enabled.
 */
const canContinue = () => !screen.getByRole('button', { name: 'CONTINUAR' }).props.accessibilityState?.disabled;
const question = /Como você prefere/;

test('an essay is asked for its answer kind until it has one, whatever is turned to meanwhile', async () => {
  await open([makeExercise('a', 'Essay'), makeExercise('b', 'MultipleChoice'), makeExercise('c', 'MultipleChoice')]);
  expect([isThere('Questões (0 selecionada)'), canContinue()]).toEqual([true, false]);

  // Pressed directly, not through `press`, which would wait: the page has to turn before the tick
  // takes effect. The sheet must still be about the essay on the first page.
  fireEvent.press(screen.getAllByText('USAR QUESTÃO')[0] as never);
  swipe(1);
  await pass();
  // With no answer kind chosen, neither the press outside nor SALVAR may close the sheet. The
  // question already counts as selected all the same.
  fireEvent(screen.getByTestId('modal-overlay'), 'responderRelease');
  await press('SALVAR');
  expect([isThere(question), isThere('Questões (1 selecionada)'), canContinue()]).toEqual([true, true, true]);

  // The choice must reach the essay, not the question now in view: one answer kind button appears,
  // and only the first box is ticked.
  await press('FOTO');
  await press('SALVAR');
  expect([isThere(question), screen.getAllByTestId('change-answer-type').length]).toEqual([false, 1]);
  expect(screen.getAllByRole('checkbox').map(({ props }) => props.accessibilityState.checked)).toEqual([
    true,
    false,
    false,
  ]);

  // A multiple-choice question is ticked without being asked about.
  await press('USAR QUESTÃO', 1);
  expect([isThere(question), isThere('Questões (2 selecionadas)')]).toEqual([false, true]);
  // Unticking the essay drops its answer kind along with it, which is why the next tick has to ask
  // again.
  await press('USAR QUESTÃO', 0);
  expect([screen.queryByTestId('change-answer-type'), isThere('Questões (1 selecionada)')]).toEqual([null, true]);

  await press('USAR QUESTÃO', 0);
  expect(isThere(question)).toBe(true);
  // Here the sheet does close without a choice, since a link is opening another screen.
  act(() => eventBus.emit('link.opensOver', {}));
  await pass();
  expect(isThere(question)).toBe(false);
});

test('of sixty questions five are drawn, and a tick draws none of them again', async () => {
  await open(range(60).map((at) => makeExercise(`e${at}`, 'MultipleChoice')));
  swipe(30);
  await pass();
  expect(screen.getAllByText('USAR QUESTÃO')).toHaveLength(5);
  // The spy comes after the first drawing, so it counts just the calls that the tick causes.
  const drawn = jest.spyOn(filling, 'useFilledExercise');
  // Place 2 means the third of the five cards drawn around page 30, not the third of the sixty
  // questions.
  await press('USAR QUESTÃO', 2);
  expect([isThere('Questões (1 selecionada)'), drawn.mock.calls.length]).toEqual([true, 0]);
});

// Each row gives the exercises, the selection to start with and a text that must be seen. The rows
// check that an id without an exercise still counts, that an answer kind which isn't offered shows
// as FOTO, and that null or an unknown kind of exercise doesn't break the page.
test.each<[string, ExerciseV2[], Record<string, AnswerKind | null>, string | RegExp]>([
  ['a chapter without questions', [], {}, /ainda não tem questões/],
  ['a question that has left the chapter', [makeExercise('a', 'Essay')], { gone: 'text' }, /1 selecionada/],
  ['an answer kind from elsewhere', [makeExercise('a', 'Essay')], { a: 'google_drive_file' }, 'FOTO'],
  ['an exercise without a question', [makeExercise('a')], { a: null }, /1 selecionada/],
  ['a kind that is newer than this app', [makeExercise('a', 'Audio' as never)], {}, /0 selecionada/],
])('%s shows what there is', async (_, exercises, given, text) => {
  await open(exercises, given);
  expect(isThere(text)).toBe(true);
  expect(screen.getByRole('button', { name: 'Voltar à tela anterior' })).toBeTruthy();
});
