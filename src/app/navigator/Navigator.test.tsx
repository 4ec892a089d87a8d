import { act, render, screen } from '@testing-library/react-native';
import { useEffect, useState } from 'react';
import { Text } from 'react-native';
import type { NavigationState, Route, ScreenNavigator } from '@/kit/navigation';
import { device } from '@/platform/pretend/pretend';
import { Navigator } from './Navigator';
import type { FocusEvent } from './navigationDriver';

const home: Route = { screen: 'Home' };
const place = { syllabusId: 's1', chapterId: 'c1' };
const chapter: Route = { screen: 'ChapterOverview', props: place };
const video: Route = { screen: 'VideoPlayer', props: { ...place, videoId: 'v1' } };
const help: Route = { screen: 'ChapterHelp', props: { ...place, exerciseId: 'e1', selectedCardIndex: 0 } };

/** Opens a navigator whose screens show their names, and notes what happens to it. */
async function open(
  initialState: NavigationState = [[home]],
  onFirstMount: (navigator: ScreenNavigator) => unknown = () => undefined,
) {
  const app = {
    will: [] as FocusEvent[],
    did: [] as FocusEvent[],
    mounts: [] as string[],
    unmounts: [] as string[],
    draws: 0,
    reset: (_: NavigationState) => {},
    navigator: {} as Partial<ScreenNavigator> as ScreenNavigator,
    async go(run: (navigator: ScreenNavigator) => unknown) {
      await act(async () => {
        await run(app.navigator);
        await app.navigator.waitForPendingNavigations();
      });
    },
    /** The names of the open screens, bottom first. Goes back through all of them to find out. */
    async trail() {
      const names: string[] = [];
      for (let left = 9; left > 0; left -= 1) {
        names.unshift(app.will.at(-1)?.route.screen ?? '');
        if (!app.navigator.canPop()) break;
        await app.go((navigator) => navigator.pop());
      }
      return names.join(' < ');
    },
  };
  const draw = (route: Route, navigator: ScreenNavigator) => {
    app.navigator = navigator;
    const onDraw = () => {
      app.draws += 1;
    };
    const onMount = () => {
      if (app.mounts.push(route.screen) === 1) onFirstMount(navigator);
      return () => {
        app.unmounts.push(route.screen);
      };
    };
    return <Shown name={route.screen} onDraw={onDraw} onMount={onMount} />;
  };
  render(
    <Navigator
      initialState={initialState}
      renderScreen={draw}
      screenStyle={{}}
      onWillFocus={(event) => app.will.push(event)}
      onDidFocus={(event) => app.did.push(event)}
      resetState={(reset) => {
        app.reset = reset;
      }}
    />,
  );
  await app.go(() => undefined);
  return app;
}

function Shown({ name, onDraw, onMount }: { name: string; onDraw(): void; onMount(): () => void }) {
  onDraw();
  const [mounted] = useState(() => onMount);
  useEffect(() => mounted(), [mounted]);
  return <Text>{name}</Text>;
}

const dismissTwo = (navigator: ScreenNavigator) => {
  navigator.present(help);
  navigator.dismissAll();
};
const popTwice = (navigator: ScreenNavigator) => {
  navigator.pop();
  navigator.pop();
};
const goOnAtOnce = (navigator: ScreenNavigator) => {
  navigator.push(help);
  navigator.present([chapter, help]);
  navigator.pop();
};

test.each<[string, (navigator: ScreenNavigator) => unknown, string]>([
  ['push', (n) => n.push(help), 'Home < ChapterOverview < VideoPlayer < ChapterHelp'],
  [
    'present a list',
    (n) => n.present([help, chapter]),
    'Home < ChapterOverview < VideoPlayer < ChapterHelp < ChapterOverview',
  ],
  ['present nothing', (n) => n.present([]), 'Home < ChapterOverview < VideoPlayer'],
  ['pop of the only route of a presented stack', (n) => n.pop(), 'Home < ChapterOverview'],
  ['two taps that pop', popTwice, 'Home < ChapterOverview'],
  ['dismiss', (n) => n.dismiss(), 'Home < ChapterOverview'],
  ['dismissAll', dismissTwo, 'Home < ChapterOverview'],
  ['popTo below', (n) => n.popTo('Home'), 'Home'],
  ['popTo what is not open', (n) => n.popTo('Login'), 'Home < ChapterOverview < VideoPlayer'],
  ['replace', (n) => n.replace(help, { animated: false }), 'Home < ChapterOverview < ChapterHelp'],
  ['reset', (n) => n.reset(help), 'ChapterHelp'],
  ['pushReset', (n) => n.pushReset(help), 'ChapterHelp'],
  ['several at once', goOnAtOnce, 'Home < ChapterOverview < VideoPlayer < ChapterHelp < ChapterOverview'],
])('%s', async (_, run, trail) => {
  const app = await open([[home, chapter], [video]]);
  await app.go(run);
  expect(await app.trail()).toBe(trail);
});

test.each<[string, (navigator: ScreenNavigator) => unknown]>([
  ['reset', (n) => n.reset(help)],
  ['pushReset', (n) => n.pushReset(help)],
])('the first screen may lead away as soon as it is drawn, by %s', async (_, run) => {
  const app = await open([[home]], run);
  await app.go(() => undefined);
  expect(await app.trail()).toBe('ChapterHelp');
});

test('the back button leads back, and leaves the last screen to the system', async () => {
  const app = await open([[home, chapter], [video]]);
  const pressed: boolean[] = [];
  for (let times = 0; times < 3; times++) await app.go(() => pressed.push(device.back()));
  expect(pressed).toEqual([true, true, false]);
  await app.go((navigator) => navigator.pop());
  expect(screen.getByText('Home')).toBeTruthy();
  expect(app.will.map(({ navigationType, route }) => `${navigationType} ${route.screen}`)).toEqual([
    'reset VideoPlayer',
    'pop ChapterOverview',
    'pop Home',
  ]);
});

test('a push that is repeated while its screen comes in opens it once', async () => {
  const lesson = (chapterId: string): Route => ({ screen: 'ChapterOverview', props: { ...place, chapterId } });
  const app = await open();
  await app.go((navigator) => {
    for (const id of ['1', '1', '2']) navigator.push(lesson(id));
  });
  await app.go((navigator) => navigator.push(lesson('2')));
  await app.go((navigator) => {
    navigator.push(help);
    navigator.pop();
    navigator.push(help);
  });
  expect(await app.trail()).toBe('Home < ChapterOverview < ChapterOverview < ChapterOverview < ChapterHelp');
});

test('a second tap presents a screen once, also when its props hold functions made anew', async () => {
  const app = await open();
  const photo = (): Route => ({ screen: 'ExpandedImage', props: { onSaveImage: () => undefined } });
  await app.go((navigator) => {
    navigator.present(photo());
    navigator.present(photo());
  });
  await app.go((navigator) => {
    navigator.push(photo());
    navigator.push(photo());
  });
  expect(await app.trail()).toBe('Home < ExpandedImage < ExpandedImage');
});

test('what opens over a screen that takes the place of the others stays, and they go', async () => {
  const app = await open([[home, chapter]]);
  await app.go((navigator) => {
    const hasReset = navigator.pushReset(help);
    navigator.push(video);
    return hasReset;
  });
  expect(await app.trail()).toBe('ChapterHelp < VideoPlayer');
});

test('both reports of a change carry the route that was given, with all its props', async () => {
  const route: Route = {
    screen: 'CompletedActivityAnimation',
    props: { activityKind: 'basic', onClose: () => 'closed' },
  };
  const warn = jest.spyOn(console, 'warn');
  const app = await open();
  await app.go((navigator) => navigator.push(route));
  expect(app.will.at(-1)).toEqual({ route, navigationType: 'push', previousRoute: home });
  expect(app.will.at(-1)?.route).toBe(route);
  expect(app.did.at(-1)?.route).toBe(route);
  expect(app.did.at(-1)?.timeElapsed).toBeGreaterThanOrEqual(0);
  expect(warn).not.toHaveBeenCalled();
});

test('a reset mounts a new home, other changes leave the screens below alone', async () => {
  const app = await open();
  const { draws } = app;
  await app.go((navigator) => navigator.push(chapter));
  await app.go((navigator) => navigator.present(video));
  expect(app.draws - draws).toBe(2);
  expect(app.unmounts).toEqual([]);
  await app.go(() => app.reset([[home]]));
  expect(app.mounts).toEqual(['Home', 'ChapterOverview', 'VideoPlayer', 'Home']);
});
