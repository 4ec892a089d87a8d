import { type ReactNode, useContext, useEffect, useState } from 'react';
import { OrientationProvider } from '@/ui/contexts/OrientationContext';
import type { Route, ScreenNavigator } from '@/ui/navigation';
import { MissingRecordHandler } from './crash/MissingRecordHandler';
import { CrashContext } from './crash/WhiteScreenHandler';
import { leave } from './leave';
import { type ScreenComponent, type ScreenName, screensConfig } from './screensConfig';

interface ScreenProps {
  route: Route;
  navigator: ScreenNavigator;
}

export const Screen = (props: ScreenProps): ReactNode => (
  <OrientationProvider>
    <MissingRecordHandler onEscape={() => leave(props.navigator)} onCrash={useContext(CrashContext)}>
      <LoadedScreen {...props} />
    </MissingRecordHandler>
  </OrientationProvider>
);

function LoadedScreen({ route, navigator }: ScreenProps) {
  const Component = useComponent(route.screen);
  return Component && <Component {...route.props} navigator={navigator} />;
}

const loaded = new Map<ScreenName, ScreenComponent>();

/** From then on the screen is drawn at once when it opens. */
export async function loadScreen(name: ScreenName): Promise<ScreenComponent> {
  const screen = await screensConfig[name].load();
  loaded.set(name, screen);
  return screen;
}

/** Reads a screen's file when it is first opened. React's `lazy` would keep it back for another 300 ms. */
function useComponent(name: ScreenName): ScreenComponent | undefined {
  const [{ component, error }, setOutcome] = useState<{ component?: ScreenComponent; error?: unknown }>({
    component: loaded.get(name),
  });
  useEffect(() => {
    if (component) return;
    loadScreen(name).then(
      (screen) => setOutcome({ component: screen }),
      (failure) => setOutcome({ error: failure }),
    );
  }, [name, component]);
  if (error) throw error;
  return component;
}
