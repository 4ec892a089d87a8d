import type { ComponentProps } from 'react';
import { AppRegistry } from 'react-native';
import * as splash from '@/platform/splash';
import { App } from './App';
import { appBootstrap } from './start/appBootstrap';
import { createRun } from './start/createRun';

/** The name by which the generated native projects ask for the app. */
export const componentName = 'main';

const run = createRun();
const Root = (props: Omit<ComponentProps<typeof App>, 'run'>) => <App {...props} run={run} />;

export function registerApp() {
  splash.keep();
  appBootstrap();
  AppRegistry.registerComponent(componentName, () => Root);
}
