import { AppRegistry, type RootTag } from 'react-native';

/** React Native's types know only phones, where a number stands for the frame. */
export const runInPage = (name: string, frame: Element | null, initialProps = {}): void =>
  AppRegistry.runApplication(name, { rootTag: frame as unknown as RootTag, initialProps });
