import { AppRegistry } from 'react-native';
import * as splash from '@/platform/splash';
import { App } from './App';
import { appBootstrap } from './start/appBootstrap';

export function registerApp() {
  splash.keep();
  appBootstrap();
  AppRegistry.registerComponent('Tavrin', () => App);
}
