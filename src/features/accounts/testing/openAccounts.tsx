import { act, render } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { Provider } from 'react-redux';
import { openApp } from '@/actions/testing/openApp';
import { timeout } from '@/common/promiseUtils';
import { NavigatorContext } from '@/kit/contexts/NavigatorContext';
import { PlaceContext, uncovered } from '@/kit/contexts/PlaceContext';
import type { ScreenNavigator } from '@/kit/navigation';
import { device, line } from '@/platform/pretend/pretend';

const moveNames = [
  'push',
  'present',
  'dismiss',
  'dismissAll',
  'pop',
  'popTo',
  'replace',
  'reset',
  'pushReset',
  'close',
] as const;

/**
 * The app's store and a school in memory, for one screen at a time. No other screen opens: `moves` only lists what the
 * screen asked the navigator for. `isAlone` says that no other screen lies below.
 */
export async function openAccounts({ isAlone = false } = {}) {
  const app = await openApp();
  const answer = line.school;
  // Requests take a moment, so that a second press comes before the answer.
  device.school(async (request) => {
    await timeout(20);
    return answer?.(request) ?? Response.error();
  });
  const moves: string[] = [];
  let lastPush: string | undefined;
  const note =
    (move: (typeof moveNames)[number]) =>
    (...[route]: unknown[]) => {
      const { screen } = (route ?? {}) as { screen?: string };
      if (move === 'push') {
        // The real navigator drops the push of a second tap, too.
        if (screen === lastPush) return;
        lastPush = screen;
        queueMicrotask(() => {
          lastPush = undefined;
        });
      }
      moves.push(screen ? `${move} ${screen}` : move);
      return Promise.resolve();
    };
  const navigator = {
    ...Object.fromEntries(moveNames.map((move) => [move, note(move)])),
    canPop: () => !isAlone,
  } as unknown as ScreenNavigator;
  let isCovered = false;
  const place = { ...uncovered, isOnTop: () => !isCovered, replace: note('replace'), close: note('close') };

  return {
    ...app,
    moves,
    /** Another screen opens over the one that is shown, or goes away again. */
    cover(covers = true) {
      isCovered = covers;
    },
    open<Props extends { navigator: ScreenNavigator }>(
      Screen: ComponentType<Props>,
      props: Omit<Props, 'navigator'> = {} as Omit<Props, 'navigator'>,
    ) {
      const all = { ...props, navigator } as Props;
      return render(
        <Provider store={app.store as never}>
          <NavigatorContext value={navigator}>
            <PlaceContext value={place}>
              <Screen {...all} />
            </PlaceContext>
          </NavigatorContext>
        </Provider>,
      );
    },
    notice: () => app.state().notification?.message,
    settle: () =>
      act(async () => {
        await app.settle();
        // The labels of text fields may still be moving.
        await timeout(150);
      }),
  };
}
