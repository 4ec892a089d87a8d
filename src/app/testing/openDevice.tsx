import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { Provider } from 'react-redux';
import { loadUserInitialData } from '@/actions/initialData';
import type { Line } from '@/actions/testing/openLine';
import { tick } from '@/actions/testing/pretendTick';
import { TestDevice } from '@/actions/testing/TestDevice';
import { requireRecord } from '@/common/invariant';
import { fetchResources } from '@/data/resources/fetchResources';
import { getRoleSyllabusIntervalsResource } from '@/data/selectors/syllabusIntervals';
import type { Route, ScreenNavigator } from '@/kit/navigation';
import { userAdapter } from '@/model/adapters/userAdapter';
import { contentDatabase } from '@/offline/contentDatabase';
import { setStoredUserTagsAndTagKinds } from '@/store/persistence/storedUser';
import { createReset } from '../navigator/createReset';
import { Navigator } from '../navigator/Navigator';
import { loadScreen, Screen } from '../Screen';

/** Taken before the clock is pretended: a fetch needs real turns of the event loop. */
const { setTimeout: startTimer } = globalThis;

/** In ms. So long after a press, the screen that it opens is there. */
const aMoment = 2000;
const home = 'Início';

/** All devices of a test lie in one tree: only in the tree that was drawn last can anything be pressed. */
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

type Draw = (route: Route, navigator: ScreenNavigator) => ReactNode;
const drawScreen: Draw = (route, navigator) => <Screen navigator={navigator} route={route} />;

/**
 * Opens a device of anybody at the sample school, on any screen, or on what the test draws in its place. Below a screen
 * other than the home lies only the word "Início", in place of the home. A second call opens a second device on the
 * line. A test that uses this imports `pretendAll` first.
 */
export async function openDevice(line: Line, username: string, route: Route = { screen: 'Home' }, draw = drawScreen) {
  // The app measures durations by the pretended time, too.
  jest.spyOn(performance, 'now').mockImplementation(() => tick.ms);
  const { token } = await line.school.as(username);
  const { user } = userAdapter.userTagsAndTagKindsFromRemote(token);
  await setStoredUserTagsAndTagKinds(user, [], []);
  contentDatabase.setup();
  const phone = await TestDevice.open(user);
  const name = `device ${devices.size}`;
  const view = () => within(screen.getByTestId(name));
  const { connectNavigator, resetNavigator } = createReset();
  const isOverHome = route.screen !== 'Home';

  async function wait(ms = aMoment) {
    for (let left = ms; left > 0; left -= 1000) {
      await act(async () => {
        await new Promise((resolve) => startTimer(resolve, 1));
        await line.wait(Math.min(left, 1000));
      });
    }
  }
  async function open() {
    const { dispatch, getState } = phone.store;
    await dispatch(loadUserInitialData());
    // Loads the intervals, as the home does before it shows anything. Offline the stored ones remain.
    const intervals = fetchResources([getRoleSyllabusIntervalsResource(getState())], dispatch, user);
    await act(() => line.waitFor(intervals.catch(() => undefined)));
    show(
      name,
      <Provider store={phone.store as never}>
        <Navigator
          initialState={isOverHome ? [[{ screen: 'Home' }], [route]] : [[route]]}
          onDidFocus={() => undefined}
          onWillFocus={() => undefined}
          renderScreen={(shown, navigator) =>
            isOverHome && shown.screen === 'Home' ? (
              <Text onPress={() => navigator.present(route)}>{home}</Text>
            ) : (
              draw(shown, navigator)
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

  const sees = (text: string | RegExp) => view().queryAllByText(text).length > 0;
  return {
    user,
    store: () => phone.store,
    view,
    wait,
    sees,
    /** All texts in view. */
    look: () =>
      view()
        .queryAllByText(/[a-z]/i)
        .flatMap(({ props }) => [props.children].flat(9).filter((part) => typeof part === 'string'))
        .join(' | '),
    /** Presses what has this text, or this name for screen readers: the last one, where several have it. */
    async press(text: string | RegExp) {
      const found = view().queryAllByText(text).at(-1) ?? view().queryAllByLabelText(text).at(-1);
      fireEvent.press(requireRecord(found, `Nobody sees ${text}`));
      await wait();
    },
    /** Presses the way out of each screen, one after the other. Returns whether that led home. */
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
    /** Replaces all screens by the home, as a link does, and opens these over it. */
    async followLink(...over: Route[]) {
      // The first load of a screen takes real time, in which the pretended clock would run on.
      await Promise.all(over.map((route) => loadScreen(route.screen)));
      act(() => resetNavigator([[{ screen: 'Home' }], over]));
      await wait();
    },

    setOnline(isOnline: boolean) {
      line.setOnline(isOnline);
      act(() => void phone.store.dispatch({ type: 'CONNECTION_STATUS_CHANGED', isOnline }));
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
