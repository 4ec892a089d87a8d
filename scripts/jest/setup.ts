process.env.EXPO_PUBLIC_USE_RN_FETCH = '1';

// As in the app, where the fonts are there before the first screen: an icon would draw itself again later.
jest.mock('expo-font', () => ({ ...jest.requireActual('expo-font'), isLoaded: () => true }));

// On a fresh or busy machine the first drawing of a screen waits until its files are compiled.
jest.mock('@testing-library/react-native', () => {
  const library = jest.requireActual('@testing-library/react-native');
  library.configure({ asyncUtilTimeout: 120_000 });
  return library;
});

// The app does some things after minutes, such as looking after lost requests. They must not keep a finished test alive.
const { setTimeout: start } = globalThis;
const startLightly = (run: () => void, ms?: number) => {
  const timer = start(run, ms);
  return ms && ms > 10_000 ? timer.unref() : timer;
};
globalThis.setTimeout = startLightly as typeof setTimeout;
