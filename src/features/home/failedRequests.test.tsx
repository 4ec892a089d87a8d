import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { countBy } from 'es-toolkit';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { loginWithEmailAndPass } from '@/actions/login';
import { openApp, stopClock } from '@/actions/testing/openApp';
import { purgeCache } from '@/offline/collectionReplies';
import { device, noNetwork } from '@/platform/pretend/pretend';
import { BodiesContext } from '@/ui/contexts/BodiesContext';
import type { ScreenNavigator } from '@/ui/navigation';
import { AppHomeContainer } from './AppHomeContainer';

beforeEach(stopClock);
afterEach(() => jest.useRealTimers());

const tabs = { lia: ['studentWeek', 'homework'], rosa: ['syllabi', 'students'] };
const navigator = { reset: async () => {}, pushReset: async () => {} } as Partial<ScreenNavigator> as ScreenNavigator;

/** Opens each tab of a home whose first request to `path` fails, and presses each retry once. */
async function openHome(username: keyof typeof tabs, path?: string, fail?: () => Response) {
  const { dispatch, school, settle, store } = await openApp();
  await purgeCache();
  await dispatch(loginWithEmailAndPass(username, 'beira-rio'));
  const asked: string[] = [];
  // A module that loads on the first use of a tab is no event of the store.
  const rest = () =>
    act(async () => {
      for (const _ of [1, 2, 3]) await settle();
    });
  device.school((request) => {
    const { pathname } = new URL(request.url);
    asked.push(pathname);
    return fail && pathname === path && !asked.slice(0, -1).includes(pathname) ? fail() : school.fetch(request);
  });
  const home = render(
    <Provider store={store as never}>
      <BodiesContext value={{ 'student-groups': async () => () => <Text>As turmas</Text> }}>
        <AppHomeContainer navigator={navigator} />
      </BodiesContext>
    </Provider>,
  );
  await rest();
  const pressRetries = async () => {
    for (const button of [...screen.queryAllByTestId('retry-btn'), ...screen.queryAllByText(/tentar novamente/i)]) {
      fireEvent.press(button);
    }
    await rest();
  };
  await pressRetries();
  for (const tab of tabs[username]) {
    const button = screen.queryByTestId(`home-tab-${tab}`);
    // The tab of a feature that is not known stays away.
    if (!button) continue;
    fireEvent.press(button);
    await rest();
    await pressRetries();
  }
  const isOpen = screen.queryByTestId('home-tab-profile') !== null;
  const views = [...screen.queryAllByTestId('retry-btn'), ...screen.queryAllByText('Aconteceu um erro inesperado')];
  const waits = screen.queryAllByLabelText('Carregando');
  return {
    asked,
    stuck: isOpen && views.length + waits.length === 0 ? '' : `${views.length} errors, ${waits.length} spinners`,
    close: home.unmount,
  };
}

test.each(['lia', 'rosa'] as const)(
  'each request of the home of %s may fail once',
  async (username) => {
    const whole = await openHome(username);
    whole.close();
    expect(whole.stuck).toBe('');
    const failures: Record<string, () => Response> = {
      'HTTP 500': () => new Response('{}', { status: 500 }),
      'no line': () => {
        throw noNetwork();
      },
    };
    const stuck: string[] = [];
    const paths = [...new Set(whole.asked)];
    for (const path of paths) {
      for (const [name, fail] of Object.entries(failures)) {
        const home = await openHome(username, path, fail);
        home.close();
        if (home.stuck) stuck.push(`${path}, ${name}: ${home.stuck}`);
        const often = Object.entries(countBy(home.asked, (one) => one)).filter(([, times]) => times > 3);
        if (often.length > 0) stuck.push(`${path}, ${name}: ${often.join()}`);
      }
    }
    process.stdout.write(`▸ ${username}: ${paths.length} addresses failed once each\n`);
    expect(stuck).toEqual([]);
  },
  300_000,
);
