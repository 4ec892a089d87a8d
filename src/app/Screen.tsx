import { type ReactNode, useCallback, useContext, useEffect, useState } from 'react';
import { logError } from '@/common/reports/log';
import { OrientationProvider } from '@/ui/contexts/OrientationContext';
import { EscapableRetryComponent } from '@/ui/feedback/errorViews';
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
  const { Component, hasFailed, retry } = useComponent(route.screen);
  if (hasFailed) {
    return <EscapableRetryComponent buttonType="close" performRetry={retry} onEscape={() => leave(navigator)} />;
  }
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
function useComponent(name: ScreenName) {
  const [Component, setComponent] = useState(() => loaded.get(name));
  const [hasFailed, setFailed] = useState(false);
  const load = useCallback(() => {
    setFailed(false);
    loadScreen(name).then(
      (screen) => setComponent(() => screen),
      // Only a page fetches its files, and its line may be gone.
      (error) => {
        logError(error);
        setFailed(true);
      },
    );
  }, [name]);
  useEffect(() => {
    if (!Component) load();
  }, [Component, load]);
  return { Component, hasFailed, retry: load };
}
