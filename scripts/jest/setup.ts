process.env.EXPO_PUBLIC_USE_RN_FETCH = '1';

// As in the app, where the fonts are there before the first screen: an icon would draw itself again later.
jest.mock('expo-font', () => ({ ...jest.requireActual('expo-font'), isLoaded: () => true }));

// On a fresh or busy machine the first drawing of a screen waits until its files are compiled.
jest.mock('@testing-library/react-native', () => {
  const library = jest.requireActual('@testing-library/react-native');
  library.configure({ asyncUtilTimeout: 120_000 });
  return library;
});

// The app does some things later, such as asking what became of a lost request. They must not keep the tests alive.
const { setTimeout: start } = globalThis;
const waiting = new Set<NodeJS.Timeout>();
let isOver = false;
const startLightly = (run: () => void, ms?: number) => {
  const timer = start(() => {
    waiting.delete(timer);
    run();
  }, ms);
  if (isOver || (ms && ms > 10_000)) return timer.unref();
  waiting.add(timer);
  return timer;
};
globalThis.setTimeout = startLightly as typeof setTimeout;
afterAll(() => {
  isOver = true;
  for (const timer of waiting) timer.unref();
});
