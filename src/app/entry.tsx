import { AppRegistry } from 'react-native';
import * as splash from '@/platform/splash';
import { App } from './App';
import { appBootstrap } from './start/appBootstrap';

splash.keep();
appBootstrap();
AppRegistry.registerComponent('Tavrin', () => App);
