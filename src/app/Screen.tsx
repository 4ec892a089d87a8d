import { type ReactNode, useContext } from 'react';
import { CrashContext } from '@/kit/contexts/CrashContext';
import { NavigatorContext } from '@/kit/contexts/NavigatorContext';
import { OrientationProvider } from '@/kit/contexts/OrientationContext';
import { EscapablePermanentErrorComponent, EscapableRetryComponent } from '@/kit/feedback/errorViews';
import { MissingRecordHandler } from '@/kit/gates/MissingRecordHandler';
import type { Route, ScreenNavigator } from '@/kit/navigation';
import { loadComponent, useLoadedComponent } from '@/kit/useLoadedComponent';
import { BodiesContext } from '@/ui/BodiesContext';
import { bodiesConfig } from './bodiesConfig';
import { leave } from './leave';
import { type ScreenComponent, type ScreenName, screensConfig } from './screensConfig';

interface ScreenProps {
  route: Route;
  navigator: ScreenNavigator;
}

/** Draws a screen inside the contexts that its parts ask for. */
export function Screen(props: ScreenProps): ReactNode {
  const close = () => leave(props.navigator);
  return (
    <OrientationProvider>
      <NavigatorContext value={props.navigator}>
        <BodiesContext value={bodiesConfig}>
          <MissingRecordHandler
            onCrash={useContext(CrashContext)}
            whenGone={<EscapablePermanentErrorComponent buttonType="close" onEscape={close} />}
          >
            <LoadedScreen {...props} />
          </MissingRecordHandler>
        </BodiesContext>
      </NavigatorContext>
    </OrientationProvider>
  );
}

function LoadedScreen({ route, navigator }: ScreenProps) {
  const { Component, hasFailed, retry } = useLoadedComponent<ScreenComponent>(screensConfig[route.screen].load);
  if (hasFailed) {
    return <EscapableRetryComponent buttonType="close" performRetry={retry} onEscape={() => leave(navigator)} />;
  }
  return Component && <Component {...route.props} navigator={navigator} />;
}

/** Loads the file of a screen, which is then drawn at once when it opens. */
export const loadScreen = (name: ScreenName) => loadComponent<ScreenComponent>(screensConfig[name].load);
