import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { loginWithEmailAndPass } from '@/actions/login';
import { openApp } from '@/actions/testing/openApp';
import * as files from '@/platform/files/files';
import { device } from '@/platform/pretend/pretend';
import type { ScreenNavigator } from '@/ui/navigation';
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

/** On a device that knows nothing yet. */
async function signInFirst(username: string, prepare: (control: Control) => void) {
  await device.restart();
  for (const folder of Object.values(files.folders)) await files.remove(folder);
  const app = await openApp();
  const signedIn = app.dispatch(loginWithEmailAndPass(username, 'beira-rio'));
  prepare(app.school.control);
  await signedIn;
  const { unmount } = render(
    <Provider store={app.store as never}>
      <AppHomeContainer navigator={navigator} />
    </Provider>,
  );
  await act(app.settle);
  const paths = app.school.control.received().map(({ address }) => new URL(address).pathname);
  return { ...app, unmount, paths };
}

const countOf = ({ paths }: { paths: string[] }, path: string) => paths.filter((one) => one === path).length;

const isHome = () => screen.queryAllByTestId(/^home-tab-/).length > 0;

test.each(['lia', 'caio', 'rosa'])(
  '%s gets home, whatever request of the first sign-in is lost',
  async (username) => {
    const sound = await signInFirst(username, () => {});
    expect(isHome()).toBe(true);
    sound.unmount();
    const paths = [...new Set(sound.paths)].filter((path) => !path.includes('/auth/'));
    const ends = { home: 0, retry: 0 };
    for (const path of paths) {
      for (const kind of ['refuse connection', 'fail'] as const) {
        const fault = kind === 'fail' ? { kind, status: 500 } : { kind };
        const app = await signInFirst(username, (control) => control.fault({ ...fault, path }));
        // One path may serve several requests.
        const tooOften = paths.filter((one) => countOf(app, one) > 3 * countOf(sound, one));
        expect({ path, kind, tooOften }).toEqual({ path, kind, tooOften: [] });
        if (isHome()) ends.home += 1;
        else {
          ends.retry += 1;
          app.school.control.clear();
          expect({ path, kind, retry: screen.queryAllByText(/Tentar novamente/i).length }).toEqual({
            path,
            kind,
            retry: 1,
          });
          fireEvent.press(screen.getByText(/Tentar novamente/i));
          await act(app.settle);
          await waitFor(() => expect({ path, kind, isHome: isHome() }).toEqual({ path, kind, isHome: true }));
        }
        app.unmount();
      }
    }
    console.info(`▸ first sign-in of ${username}: ${paths.length * 2} moments, home ${ends.home}, retry ${ends.retry}`);
  },
  300_000,
);
