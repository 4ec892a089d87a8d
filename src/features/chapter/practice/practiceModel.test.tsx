import '@/actions/testing/pretendAll';
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import { chunk } from 'es-toolkit';
import { StyleSheet } from 'react-native';
import { Provider } from 'react-redux';
import { openDevices } from '@/actions/testing/notebooks/openDevices';
import { openLine } from '@/actions/testing/openLine';
import { NavigatorContext } from '@/kit/contexts/NavigatorContext';
import { PlaceContext, uncovered } from '@/kit/contexts/PlaceContext';
import type { ScreenNavigator } from '@/kit/navigation';
import { makeSyllabus } from '@/model/syllabi/fixtures';
import { isWaiting } from '@/store/answers/chapterAnswers';
import { ChapterExercises } from './ChapterExercises';
import { PracticeModel } from './testing/PracticeModel';
import { makePractisedChapter, solutions } from './testing/practisedChapter';

jest.mock('@/platform/network/transfers', () => jest.requireActual('@/actions/testing/pretendTransfers'));

// The presses are the same in each run, so only changed code can fail the test. PRACTICE_SEED chooses other presses.
const stepCount = Number(process.env.PRACTICE_STEPS ?? 200);
let seed = Number(process.env.PRACTICE_SEED ?? 7);
const below = (count: number) => {
  seed = (seed * 48_271) % 2_147_483_647;
  return Math.floor((seed / 2_147_483_647) * count);
};
const pick = <Item,>(list: readonly Item[]) => list[below(list.length)] as Item;

const chapter = makePractisedChapter();
const exercises = chapter.orderedExercises();
const syllabus = makeSyllabus({ id: 'syllabus', collectionId: chapter.collectionId });
const navigator = {} as ScreenNavigator;

type ReactTestInstance = ReturnType<typeof screen.getByText>;

/** Finds a card in the pager. Some views lie between the pager and its cards. */
function getCard(at: number) {
  let views: unknown[] = [screen.getByTestId('pager')];
  while (views.length === 1) views = (views[0] as ReactTestInstance).children;
  return within(views[at] as ReactTestInstance);
}
/** The choices of a card, in pairs: each multiple-choice question has two. */
const getRadios = (at: number) => chunk(getCard(at).queryAllByTestId('choice-touchable'), 2);

const buttons = ['Responder', 'RESPONDER', 'CONFERIR RESPOSTA'];
const sheets = { 'Mandou bem!': 0, 'Foi por pouco!': 0, 'Que tal responder aqui?': 0 };

/** Reads from the screen what `model.tell` predicts. */
function read(at: number): ReturnType<PracticeModel['tell']> {
  const card = getCard(at);
  const isThere = (text: string | RegExp) => card.queryByText(text) !== null;
  const lock = isThere(/você não acertou/) ? 'wrong' : isThere('acertou a resposta') ? 'right' : 'neutral';
  return {
    position: exercises.map((_, one) => `Questão 0${one + 1} `).find((text) => screen.queryByText(text)) ?? '',
    chosen: getRadios(at).map((radios) => {
      const place = radios.findIndex(({ props }) => props.accessibilityState.checked);
      return ['a', 'b'][place] ?? null;
    }),
    canTryAgain: isThere('PRATICAR NOVAMENTE'),
    lock: isThere('VER RESOLUÇÃO') ? lock : null,
    solutions: card.queryAllByText('Assim.').length,
    button: buttons.find(isThere) ?? null,
    sheet: Object.keys(sheets).find((header) => screen.queryByText(header)) ?? null,
  };
}

test('whatever is pressed, the card shows what a plain model says, and the school holds it', async () => {
  const line = openLine();
  const [device] = await openDevices(line, 'chapter');
  const model = new PracticeModel(0);
  let hasLeft = false;
  /** Waits in two parts: a press counts in the next frame, and the movement that it begins comes after that. */
  const wait = async (ms = 1000) => {
    for (const part of [20, ms]) await act(() => line.wait(part));
  };

  async function open() {
    const { store } = device;
    hasLeft = false;
    const everywhere = [{ name: 'chapter-exercises-practice', flags: {} }];
    const { membershipId } = device.user;
    store.dispatch({ type: 'FEATURES_RECEIVED', featuresByMembershipId: { [membershipId]: everywhere } as never });
    store.dispatch({
      type: 'CHAPTER_EXERCISE_SOLUTIONS_RECEIVED',
      chapterId: chapter.id,
      syllabusId: syllabus.id,
      exerciseSolutionById: solutions,
    });
    const close = () => {
      hasLeft = true;
    };
    render(
      <Provider store={store as never}>
        <NavigatorContext value={navigator}>
          <PlaceContext value={{ ...uncovered, close }}>
            <ChapterExercises
              chapter={chapter}
              exercises={exercises}
              initialExerciseId={exercises[model.at]?.id ?? ''}
              isExclusive={false}
              navigator={navigator}
              syllabus={syllabus}
            />
          </PlaceContext>
        </NavigatorContext>
      </Provider>,
    );
    await wait();
  }
  const reopen = () => {
    Object.assign(model, { solved: new Set(), open: -1, sheet: null });
    return open();
  };
  const press = (text: string, within = getCard(model.at)) => fireEvent.press(within.getByText(text));
  let isOnline = true;
  const setOnline = (to: boolean) =>
    act(async () => {
      isOnline = to;
      line.setOnline(to);
      device.store.dispatch({ type: 'CONNECTION_STATUS_CHANGED', isOnline });
      await line.settle();
    });

  /** What can be done with a card. An act gives false where its button is not there. */
  const onCard: Record<string, (seen: ReturnType<typeof read>) => unknown> = {
    choose() {
      const radios = getRadios(model.at);
      if (radios.length === 0) return false;
      const group = below(radios.length);
      const place = below(4) ? 1 : 0;
      fireEvent.press(radios[group]?.[place] as ReactTestInstance);
      return model.choose(exercises[model.at]?.questions[group]?.questionId ?? '', ['a', 'b'][place] ?? '');
    },
    async write() {
      const field = getCard(model.at).queryByTestId('touchable-edit');
      if (!field) return false;
      const text = `Acho que ${below(1e6)}`;
      fireEvent.press(field);
      await wait(0);
      fireEvent.changeText(getCard(model.at).getByTestId('text-input'), text);
      model.write(text);
      // The field is left for now, or the text is confirmed at once.
      if (below(2)) {
        fireEvent(getCard(model.at).getByTestId('text-input'), 'blur');
      } else {
        press('RESPONDER');
        model.confirm();
      }
      return wait(0);
    },
    confirm({ button }) {
      if (!button) return false;
      press(button);
      return model.confirm();
    },
    solve({ lock }) {
      if (!lock) return false;
      press('VER RESOLUÇÃO');
      return model.solve();
    },
    again({ canTryAgain }) {
      if (!canTryAgain) return false;
      press('PRATICAR NOVAMENTE');
      return model.again();
    },
    turn() {
      const to = Math.min(exercises.length - 1, Math.max(0, model.at + pick([-1, 1])));
      const pager = screen.getByTestId('pager');
      fireEvent(pager, 'scrollBeginDrag');
      const { width } = StyleSheet.flatten(pager.props.style);
      fireEvent(pager, 'momentumScrollEnd', { nativeEvent: { contentOffset: { x: to * width, y: 0 } } });
      model.turnTo(to);
    },
    async kill() {
      if (below(3)) return false;
      screen.unmount();
      line.kill();
      await device.restart();
      device.store.dispatch({ type: 'CONNECTION_STATUS_CHANGED', isOnline });
      model.turnTo(below(exercises.length));
      return reopen();
    },
    goOnOrOffline: () => setOnline(!isOnline),
  };
  const onSheet = {
    async first({ sheet }: ReturnType<typeof read>) {
      model.sheet = null;
      if (sheet === 'Foi por pouco!') {
        press('Praticar novamente', screen as never);
        model.again();
      } else if (sheet === 'Que tal responder aqui?') {
        press('Escrever minha resposta', screen as never);
      } else if (model.at < exercises.length - 1) {
        press('Próxima questão', screen as never);
        model.turnTo(model.at + 1);
      } else {
        press('Voltar para o capítulo', screen as never);
        await wait();
        expect(hasLeft).toBe(true);
        screen.unmount();
        await reopen();
      }
    },
    solve() {
      press('Ver resolução', screen as never);
      model.solve();
    },
  };

  await open();
  let agreed = 0;
  for (let step = 0; step < stepCount; step += 1) {
    const seen = read(model.at);
    const steps: typeof onCard = seen.sheet ? onSheet : onCard;
    let name: string;
    do name = pick(Object.keys(steps));
    while ((await steps[name]?.(seen)) === false);
    await wait();
    expect({ step, name, ...read(model.at) }).toEqual({ step, name, ...model.tell() });
    expect(hasLeft).toBe(false);
    agreed += 1;
  }

  await setOnline(true);
  for (let round = 0; round < 9 && device.store.getState().chapterAnswers.some(isWaiting); round += 1) {
    await wait(125_000);
  }
  const atSchool = line.school.state.chapterAnswers.map((one) => ({
    key: `${one.exercise_id} ${one.question_id}`,
    choiceId: one.choice_id ?? undefined,
    textAnswer: one.text_answer ?? undefined,
    isFinal: one.is_final,
  }));
  const given = model.given.flatMap((answers, at) =>
    Object.entries(answers).map(([questionId, answer]) => ({ key: `e${at} ${questionId}`, ...answer })),
  );
  const byKey = (one: { key: string }, other: { key: string }) => one.key.localeCompare(other.key);
  expect(atSchool.sort(byKey)).toEqual(given.sort(byKey));
  process.stdout.write(
    `▸ Practice: ${agreed} of ${stepCount} steps as the model says, and the school holds the same\n`,
  );
});
