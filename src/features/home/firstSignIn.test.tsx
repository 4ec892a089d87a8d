import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { loginWithEmailAndPass } from '@/actions/login';
import { openApp } from '@/actions/testing/openApp';
import type { ScreenNavigator } from '@/kit/navigation';
import * as files from '@/platform/files/files';
import { device } from '@/platform/pretend/pretend';
import { AppHomeContainer } from './AppHomeContainer';

const navigator = {
  push() {},
  present() {},
  reset() {},
  pushReset: async () => {},
  dismissAll() {},
  popTo() {},
  waitForPendingNavigations: async () => {},
} as Partial<ScreenNavigator> as ScreenNavigator;

type Control = Awaited<ReturnType<typeof openApp>>['school']['control'];

// The real `setTimeout`, kept before the clock is faked: with it the test waits for files and for the sample school.
const { setTimeout: startTimer } = globalThis;
jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });

const isHome = () => screen.queryAllByTestId(/^home-tab-/).length > 0;
const retryButton = () => screen.queryByText('Tentar novamente');
const hasEnded = () => isHome() || retryButton() !== null;

const longestSetupSeconds = 120;
const watchedSeconds = 10;

/** Signs in on a device that knows nothing yet. `sent` has one list for each second: the requests sent in it. */
async function signInFirst(username: string, prepare: (control: Control) => void) {
  await device.restart();
  for (const folder of Object.values(files.folders)) await files.remove(folder);
  const app = await openApp();
  const { control } = app.school;
  const sent: string[][] = [];
  const nextSecond = async () => {
    const before = control.received().length;
    await act(async () => {
      for (let part = 0; part < 4; part += 1) {
        await jest.advanceTimersByTimeAsync(250);
        await new Promise((resolve) => startTimer(resolve, 0));
      }
    });
    sent.push(
      control
        .received()
        .slice(before)
        .map(({ method, address }) => `${method} ${address}`),
    );
  };
  const signedIn = app.dispatch(loginWithEmailAndPass(username, 'beira-rio'));
  prepare(control);
  await signedIn;
  const { unmount } = render(
    <Provider store={app.store as never}>
      <AppHomeContainer navigator={navigator} />
    </Provider>,
  );
  const waitUntil = async (isOver: () => boolean) => {
    for (let left = longestSetupSeconds; left > 0 && !isOver(); left -= 1) await nextSecond();
  };
  await waitUntil(hasEnded);
  for (let left = watchedSeconds; left > 0; left -= 1) await nextSecond();
  return { control, sent, waitUntil, unmount };
}

const countIn = (requests: string[], wanted: string) => requests.filter((one) => one === wanted).length;

/** Requests that came too often: more than three times as many in ten seconds as in a whole sign-in without faults. */
const findTooOften = (sent: string[][], sound: string[][]) =>
  [...new Set(sent.flat())].filter((request) => {
    const allowed = 3 * Math.max(countIn(sound.flat(), request), 1);
    return sent.some((_, second) => countIn(sent.slice(second, second + watchedSeconds).flat(), request) > allowed);
  });

const faults = [{ kind: 'refuse connection' }, { kind: 'never answer' }, { kind: 'fail', status: 500 }] as const;

test.each(['lia', 'caio', 'rosa'])(
  '%s gets home, whatever request of the first sign-in is lost',
  async (username) => {
    const sound = await signInFirst(username, () => {});
    expect(isHome()).toBe(true);
    sound.unmount();
    const paths = [...new Set(sound.sent.flat().map((request) => new URL(request.split(' ')[1] ?? '').pathname))];
    const ends = { home: 0, retry: 0 };
    for (const path of paths) {
      for (const fault of faults) {
        const moment = `${path}: ${fault.kind}`;
        const app = await signInFirst(username, (control) => control.fault({ ...fault, path }));
        expect([moment, findTooOften(app.sent, sound.sent)]).toEqual([moment, []]);
        expect([moment, hasEnded()]).toEqual([moment, true]);
        const retry = retryButton();
        ends[retry ? 'retry' : 'home'] += 1;
        if (retry) {
          app.control.clear();
          fireEvent.press(retry);
          await app.waitUntil(isHome);
          expect([moment, isHome()]).toEqual([moment, true]);
        }
        app.unmount();
      }
    }
    const moments = paths.length * faults.length;
    console.info(`▸ first sign-in of ${username}: ${moments} moments, home ${ends.home}, retry ${ends.retry}`);
  },
  600_000,
);
