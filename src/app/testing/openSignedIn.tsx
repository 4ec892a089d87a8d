import { act, render } from '@testing-library/react-native';
import { Profiler, type ReactNode } from 'react';
import { Provider } from 'react-redux';
import { loginWithEmailAndPass } from '@/actions/login';
import { openApp } from '@/actions/testing/openApp';
import { fetchResources } from '@/data/resources/fetchResources';
import { getRoleSyllabusIntervalsResource } from '@/data/selectors/syllabusIntervals';
import { NavigatorContext } from '@/kit/contexts/NavigatorContext';
import { SegmentContext } from '@/kit/contexts/SegmentContext';
import type { Route, ScreenNavigator } from '@/kit/navigation';

type App = Awaited<ReturnType<typeof openApp>>;

/** Signs in a person of the sample school. `show` draws a screen for them, `opened` lists the screens that it opens. */
export async function openSignedIn(username: string, prepare: (app: App) => unknown = () => {}) {
  const app = await openApp();
  await prepare(app);
  await app.dispatch(loginWithEmailAndPass(username, 'beira-rio'));
  // Screens count on the intervals: in the app, the home loads them before anything else opens.
  await fetchResources([getRoleSyllabusIntervalsResource(app.state())], app.dispatch, app.state().user);
  await app.settle();

  const opened: Route[] = [];
  const open = (route: Route) => opened.push(route);
  const pop = () => opened.push({ screen: 'Home' });
  const navigator = { push: open, present: open, replace: open, pop, dismiss: pop } as unknown as ScreenNavigator;
  let draws = 0;
  const count = () => {
    draws += 1;
  };
  const wrap = (children: ReactNode) => (
    <Provider store={app.store as never}>
      <Profiler id="screen" onRender={count}>
        <NavigatorContext value={navigator}>
          <SegmentContext value="final">{children}</SegmentContext>
        </NavigatorContext>
      </Profiler>
    </Provider>
  );
  return {
    ...app,
    opened,
    navigator,
    settle: () => act(app.settle),
    countDraws: () => draws,
    show(children: ReactNode) {
      const { rerender } = render(wrap(children));
      return (next: ReactNode) => rerender(wrap(next));
    },
  };
}
