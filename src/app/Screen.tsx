import { type ReactNode, useContext } from 'react';
import { BodiesContext } from '@/ui/contexts/BodiesContext';
import { CrashContext } from '@/ui/contexts/CrashContext';
import { NavigatorContext } from '@/ui/contexts/NavigatorContext';
import { OrientationProvider } from '@/ui/contexts/OrientationContext';
import { EscapablePermanentErrorComponent, EscapableRetryComponent } from '@/ui/feedback/errorViews';
import { MissingRecordHandler } from '@/ui/gates/MissingRecordHandler';
import type { Route, ScreenNavigator } from '@/ui/navigation';
import { loadComponent, useLoadedComponent } from '@/ui/useLoadedComponent';
import { bodiesConfig } from './bodiesConfig';
import { leave } from './leave';
import { type ScreenComponent, type ScreenName, screensConfig } from './screensConfig';

interface ScreenProps {
  route: Route;
  navigator: ScreenNavigator;
}

/** A screen with all that can be asked for inside it. */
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

/** From then on the screen is drawn at once when it opens. */
export const loadScreen = (name: ScreenName) => loadComponent(screensConfig[name].load);
