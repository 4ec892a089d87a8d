import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { NavigatorContext } from '@/kit/contexts/NavigatorContext';
import type { Route, ScreenNavigator } from '@/kit/navigation';
import { useSending } from '@/kit/useSending';
import { Navigator } from './Navigator';

type Send = ReturnType<typeof useSending>[1];
type LateNavigator = Parameters<Parameters<Send>[0]>[0];

const home: Route = { screen: 'Home' };
const form: Route = { screen: 'ProfileEditor' };
const help: Route = { screen: 'AuthenticationHelp' };
const next: Route = { screen: 'Login' };

function Shown({ name, takeSend }: { name: string; takeSend(send: Send): void }) {
  takeSend(useSending()[1]);
  return <Text>{name}</Text>;
}

/** Home, and over it a form that has sent something. `answer` brings the reply, upon which the form calls `move`. */
async function sendForm(move: (navigator: LateNavigator) => unknown) {
  let navigator = {} as Partial<ScreenNavigator> as ScreenNavigator;
  let send: Send | undefined;
  const shown: string[] = [];
  render(
    <Navigator
      initialState={[[home, form]]}
      renderScreen={(route, own) => {
        navigator = own;
        return (
          <NavigatorContext value={own}>
            <Shown
              name={route.screen}
              takeSend={(given) => {
                if (route === form) send = given;
              }}
            />
          </NavigatorContext>
        );
      }}
      screenStyle={{}}
      onWillFocus={({ route }) => shown.push(route.screen)}
      onDidFocus={() => undefined}
      resetState={() => undefined}
    />,
  );
  const go = (run: () => unknown) =>
    act(async () => {
      await run();
      await navigator.waitForPendingNavigations();
    });
  await go(() => undefined);
  let answer = () => {};
  await go(() => {
    void send?.(async (late) => {
      await new Promise<void>((resolve) => {
        answer = resolve;
      });
      move(late);
    });
  });
  return {
    answer: () => go(() => answer()),
    go: (run: (own: ScreenNavigator) => unknown) => go(() => run(navigator)),
    /** The names of the open screens, top first. Goes back through all of them to find out. */
    async trail() {
      const names = [shown.at(-1)];
      while (navigator.canPop()) {
        await go(() => navigator.pop());
        names.push(shown.at(-1));
      }
      return names.join(' > ');
    },
  };
}

const elsewhere = {
  'another screen': [(own: ScreenNavigator) => own.push(help), 'AuthenticationHelp > ProfileEditor > Home'],
  'another stack': [(own: ScreenNavigator) => own.present([help]), 'AuthenticationHelp > ProfileEditor > Home'],
  'nothing, having closed it,': [(own: ScreenNavigator) => own.pop(), 'Home'],
} as const;

const moves = {
  push: (late: LateNavigator) => late.push(next),
  present: (late: LateNavigator) => late.present(next),
  pop: (late: LateNavigator) => late.pop(),
  popTo: (late: LateNavigator) => late.popTo('Home'),
  dismiss: (late: LateNavigator) => late.dismiss(),
  dismissAll: (late: LateNavigator) => late.dismissAll(),
};

test.each(Object.entries(elsewhere))(
  'whoever looks at %s stays there when the answer comes',
  async (_, [leave, trail]) => {
    for (const move of Object.values(moves)) {
      const app = await sendForm(move);
      await app.go(leave);
      await app.answer();
      expect(await app.trail()).toBe(trail);
      screen.unmount();
    }
  },
);

test('whoever waits, or has come back, is led on', async () => {
  const waiting = await sendForm((late) => late.replace(next));
  await waiting.answer();
  expect(await waiting.trail()).toBe('Login > Home');
  screen.unmount();
  const back = await sendForm(moves.push);
  await back.go((own) => own.present(help));
  await back.go((own) => own.dismiss());
  await back.answer();
  expect(await back.trail()).toBe('Login > ProfileEditor > Home');
});

test('what cannot be done again leads on from anywhere', async () => {
  for (const [leave] of Object.values(elsewhere)) {
    const app = await sendForm((late) => late.reset(next));
    await app.go(leave);
    await app.answer();
    expect(await app.trail()).toBe('Login');
    screen.unmount();
  }
});

test.each([
  ['nothing', () => undefined, '', 'Login > '],
  ['another screen', (own: ScreenNavigator) => own.push(help), 'AuthenticationHelp > ', 'Login > '],
  [
    'two stacks',
    (own: ScreenNavigator) => [own.present(help), own.present(home)],
    'Home > AuthenticationHelp > ',
    'Login > ',
  ],
  ['nothing, closed by hand,', (own: ScreenNavigator) => own.pop(), '', ''],
])('a form under %s gives way once it is sent, and no other does', async (_, cover, over, swapped) => {
  const closing = await sendForm((late) => late.close());
  await closing.go(cover);
  await closing.answer();
  expect(await closing.trail()).toBe(`${over}Home`);
  screen.unmount();

  const replacing = await sendForm((late) => late.replace(next));
  await replacing.go(cover);
  await replacing.answer();
  expect(await replacing.trail()).toBe(`${over}${swapped}Home`);
});
