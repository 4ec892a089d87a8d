import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { countBy } from 'es-toolkit';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { loginWithEmailAndPass } from '@/actions/login';
import { openApp, stopClock } from '@/actions/testing/openApp';
import { teardownGraphQL } from '@/data/graphql/loadedClient';
import type { ScreenNavigator } from '@/kit/navigation';
import { purgeCache } from '@/offline/collectionReplies';
import { device, noNetwork } from '@/platform/pretend/pretend';
import { BodiesContext } from '@/ui/BodiesContext';
import { AppHomeContainer } from '../AppHomeContainer';

const tabs = {
  lia: ['studentWeek', 'homework'],
  rosa: ['syllabi', 'students'],
  caio: ['correction', 'student-groups'],
};
const navigator = { reset: async () => {}, pushReset: async () => {} } as Partial<ScreenNavigator> as ScreenNavigator;

const failures: Record<string, () => Response | Promise<Response>> = {
  'HTTP 500': () => new Response('{}', { status: 500 }),
  'no line': () => {
    throw noNetwork();
  },
  silence: () => new Promise(() => {}),
};

/**
 * Keyed by timer: the functions that give up a request without a reply, after 5 s for the feature flags, 30 s for most
 * requests, longer for reports. `losePatience` calls them at once.
 */
const patience = new Map<unknown, () => void>();

beforeEach(() => {
  stopClock();
  const { setTimeout: start, clearTimeout: stop } = globalThis;
  jest.spyOn(globalThis, 'setTimeout').mockImplementation(((run: () => void, ms = 0) => {
    const timer = start(run, ms);
    if (ms >= 5_000 && ms <= 90_000) patience.set(timer, run);
    return timer;
  }) as typeof setTimeout);
  jest.spyOn(globalThis, 'clearTimeout').mockImplementation((timer) => {
    patience.delete(timer);
    stop(timer);
  });
});
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

function losePatience() {
  const ended = [...patience.values()];
  patience.clear();
  for (const end of ended) end();
}

const findRetries = () => [
  ...screen.queryAllByTestId('retry-btn'),
  ...screen.queryAllByText(/^tent(ar|e) novamente$/i),
];

const countWaits = () =>
  screen.queryAllByLabelText('Carregando').length +
  screen.queryAllByTestId('initial-load-screen-home-progress-circle').length;

async function signIn(username: string) {
  const app = await openApp();
  await Promise.all([purgeCache(), teardownGraphQL()]);
  await app.dispatch(loginWithEmailAndPass(username, 'beira-rio'));
  return app;
}

/** Opens each tab of a home, where the first request to each of `paths` fails, and presses each retry once. */
async function visitHome(
  { school, settle, store }: Awaited<ReturnType<typeof signIn>>,
  username: keyof typeof tabs,
  paths: string[] = [],
  fail?: (typeof failures)[string],
) {
  const asked: string[] = [];
  let unanswered = 0;
  device.school(async (request) => {
    const { pathname } = new URL(request.url);
    const isFirst = !asked.includes(pathname);
    asked.push(pathname);
    if (fail && isFirst && paths.includes(pathname)) return fail();
    unanswered += 1;
    return school.fetch(request).finally(() => {
      unanswered -= 1;
    });
  });
  // Requests that a screen makes as it is drawn begin after `act` has ended: so this settles until nothing loads.
  const rest = async () => {
    await act(settle);
    for (let round = 0; round < 20; round++) {
      const before = asked.length;
      if (unanswered === 0) losePatience();
      await act(settle);
      if (asked.length === before && unanswered + countWaits() === 0) return;
    }
  };
  const home = render(
    <Provider store={store as never}>
      <BodiesContext value={{ 'student-groups': async () => () => <Text>As turmas</Text> }}>
        <AppHomeContainer navigator={navigator} />
      </BodiesContext>
    </Provider>,
  );
  await rest();
  const trouble: string[] = [];
  // Buttons in a hidden tab are not found: so each tab is looked at while it is open.
  const pressRetries = async (tab: string) => {
    const buttons = findRetries();
    for (const button of buttons) fireEvent.press(button);
    if (buttons.length > 0) await rest();
    const errors = findRetries().length + screen.queryAllByText('Aconteceu um erro inesperado').length;
    if (errors + countWaits() > 0) trouble.push(`${errors} errors, ${countWaits()} spinners in ${tab}`);
  };
  await pressRetries('the home');
  for (const tab of tabs[username]) {
    const button = screen.queryByTestId(`home-tab-${tab}`);
    // A tab that needs a feature flag is missing while the flags are unknown.
    if (!button) continue;
    fireEvent.press(button);
    await rest();
    await pressRetries(tab);
  }
  if (!screen.queryByTestId('home-tab-profile')) trouble.push('no home');
  home.unmount();
  for (const [path, times] of Object.entries(countBy(asked, (one) => one))) {
    // A student's latest activities come first, then those of the whole year in several requests.
    const most = path.endsWith('/activities/for-me') ? 7 : 3;
    if (times > most) trouble.push(`${path} asked ${times} times`);
  }
  return { asked, trouble };
}

/** Each person gets a test file of their own: the files run at the same time, the tests in one file do not. */
export const testFailedRequests = (username: keyof typeof tabs) =>
  test(`each request of the home of ${username} may fail once`, async () => {
    const whole = await visitHome(await signIn(username), username);
    expect(whole.trouble).toEqual([]);
    const paths = [...new Set(whole.asked)];
    const troubles: string[] = [];
    const visit = async (name: string, failing: string[], app: Awaited<ReturnType<typeof signIn>>) => {
      const { trouble } = await visitHome(app, username, failing, failures[name]);
      troubles.push(...trouble.map((one) => `${failing.join()}, ${name}: ${one}`));
    };
    for (const name of Object.keys(failures)) {
      for (const path of paths) await visit(name, [path], await signIn(username));
      // Two days later the device has all data, and asks for all of them again.
      const app = await signIn(username);
      await visitHome(app, username);
      jest.setSystemTime(Date.now() + 48 * 3_600_000);
      await visit(name, paths, app);
    }
    process.stdout.write(`▸ ${username}: ${paths.length} addresses failed in ${Object.keys(failures).length} ways\n`);
    expect(troubles).toEqual([]);
  }, 600_000);
