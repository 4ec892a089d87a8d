import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { Provider } from 'react-redux';
import { loadUserInitialData } from '@/actions/initialData';
import { syllabusInterval } from '@/actions/testing/notebooks/questions';
import type { Line } from '@/actions/testing/openLine';
import { tick } from '@/actions/testing/pretendTick';
import { TestDevice } from '@/actions/testing/TestDevice';
import { requireRecord } from '@/common/invariant';
import type { Route } from '@/kit/navigation';
import { userAdapter } from '@/model/adapters/userAdapter';
import type { ActivityType, AnswerKind } from '@/model/records/activity';
import { contentDatabase } from '@/offline/contentDatabase';
import { device } from '@/platform/pretend/pretend';
import { setStoredUserTagsAndTagKinds } from '@/store/persistence/storedUser';
import { localDate } from '../../../school/dates';
import { createReset } from '../navigator/createReset';
import { Navigator } from '../navigator/Navigator';
import { Screen } from '../Screen';

const setRealTimeout = globalThis.setTimeout;

/** In ms: a press has led where it leads. */
const aMoment = 2000;
const home = 'Início';

const titles: Record<ActivityType, string> = {
  homework: 'A água da sua casa',
  exam: 'A água da sua casa',
  assignment: 'Uma fonte que fala',
};

interface Given {
  answerKind?: AnswerKind;
  /** The last is an open question. */
  exercises?: number;
  /** In ms, from now on. */
  endsIn?: number;
}

/** An activity of the sample school. */
export function giveActivity(
  { school }: Line,
  type: ActivityType,
  { answerKind = 'text', exercises = 1, endsIn = 1e8 }: Given = {},
) {
  const activity = requireRecord(
    school.state.activities.find(({ title }) => title === titles[type]),
    `There is no ${type}`,
  );
  const exerciseIds = activity.exercise_ids.slice(-exercises);
  return Object.assign(activity, {
    type,
    end_date: localDate(new Date(Date.now() + endsIn)),
    exercise_ids: exerciseIds,
    answer_kind: type === 'assignment' ? answerKind : null,
    answer_kind_by_exercise_id: Object.fromEntries(exerciseIds.map((id) => [id, answerKind])),
  });
}

/** All devices of a test lie in one tree: nothing outside of the latest one can be pressed. */
const devices = new Map<string, ReactNode>();
afterEach(() => devices.clear());

function show(name: string, app: ReactNode) {
  const isFirst = devices.size === 0;
  devices.set(name, app);
  const tree = (
    <View>
      {Array.from(devices, ([key, one]) => (
        <View key={key} testID={key}>
          {one}
        </View>
      ))}
    </View>
  );
  if (isFirst) render(tree);
  else screen.rerender(tree);
}

/** A device of a student, whose screens lie over a home that has this one activity. */
export async function openStudentDevice(line: Line, activityId: string) {
  // What the app measures goes on with the time of the line.
  jest.spyOn(performance, 'now').mockImplementation(() => tick.ms);
  const { token } = await line.school.as('lia');
  const { user } = userAdapter.userTagsAndTagKindsFromRemote(token);
  await setStoredUserTagsAndTagKinds(user, [], []);
  contentDatabase.setup();
  const phone = await TestDevice.open(user);
  const activity: Route = { screen: 'StudentHomeworkView', props: { activityId } };
  const name = `device ${devices.size}`;
  const view = () => within(screen.getByTestId(name));
  const { connectNavigator, resetNavigator } = createReset();

  async function wait(ms = aMoment) {
    for (let left = ms; left > 0; left -= 1000) await act(() => line.wait(Math.min(left, 1000)));
  }
  async function open() {
    const { store } = phone;
    store.dispatch({ type: 'SELECT_SYLLABUS_INTERVAL', interval: syllabusInterval });
    await store.dispatch(loadUserInitialData());
    show(
      name,
      <Provider store={store as never}>
        <Navigator
          initialState={[[{ screen: 'Home' }], [activity]]}
          onDidFocus={() => undefined}
          onWillFocus={() => undefined}
          renderScreen={(route, navigator) =>
            route.screen === 'Home' ? (
              <Text onPress={() => navigator.present(activity)}>{home}</Text>
            ) : (
              <Screen navigator={navigator} route={route} />
            )
          }
          resetState={connectNavigator}
          screenStyle={{}}
        />
      </Provider>,
    );
    await wait(5000);
  }
  await open();

  /** All texts in view. */
  const look = () =>
    view()
      .queryAllByText(/[a-z]/i)
      .flatMap(({ props }) => [props.children].flat(9).filter((part) => typeof part === 'string'))
      .join(' | ');
  const sees = (text: string | RegExp) => view().queryAllByText(text).length > 0;
  async function press(text: string | RegExp) {
    fireEvent.press(requireRecord(view().getAllByText(text).at(-1), `Nobody sees ${text}`));
    await wait();
  }
  const type = (text: string) => fireEvent.changeText(view().getByPlaceholderText('Responda aqui'), text);
  return {
    store: () => phone.store,
    wait,
    look,
    sees,
    press,
    /** The questions that the menu marks. */
    readMarks: () => view().queryAllByTestId(/^unanswered-exercise-indicator/).length,
    showOlderInterface() {
      const featuresByMembershipId = { [user.membershipId]: [] };
      act(() => void phone.store.dispatch({ type: 'FEATURES_RECEIVED', featuresByMembershipId }));
    },

    setOnline(isOnline: boolean) {
      line.setOnline(isOnline);
      act(() => void phone.store.dispatch({ type: 'CONNECTION_STATUS_CHANGED', isOnline }));
    },
    async begin() {
      await press(/^(Quero|Responder|Começar prova|Continuar|Editar)/);
      // A chapter may have to be unpacked, which takes real time.
      for (let times = 0; times < 400 && view().queryAllByLabelText(/^Carregando/).length > 0; times += 1) {
        await act(async () => {
          await new Promise<void>((resolve) => setRealTimeout(resolve, 20));
          await line.wait(20);
        });
      }
    },
    async write(text: string) {
      await press('Responda aqui');
      type(text);
    },
    type,
    async takePhoto({ isSaved = true } = {}) {
      device.nextPhotos(1);
      await press('Responda com uma ou mais imagens');
      await press('Tirar uma foto');
      if (isSaved) await press('SALVAR');
    },
    async handIn() {
      await press('Entregar');
      if (sees('Entregar prova')) await press('Entregar prova');
    },
    /** By the ways out that stand there, one after the other. Tells whether they led home. */
    async leave() {
      for (let steps = 0; steps < 5 && !sees(home); steps += 1) {
        const way = view()
          .queryAllByRole('button', { name: /^(Voltar|Fechar|Sair)/ })
          .at(-1);
        if (!way) return false;
        fireEvent.press(way);
        await wait();
      }
      return sees(home);
    },

    /** It replaces all screens. */
    async followLink() {
      act(() => resetNavigator([[{ screen: 'Home' }]]));
      await wait();
    },

    /** The process dies. */
    kill() {
      show(name, null);
      line.kill();
    },
    async restart() {
      await phone.restart();
      await open();
    },
  };
}
