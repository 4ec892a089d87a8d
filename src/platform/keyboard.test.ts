/*
 * Checks that the keyboard's top is worked out anew when the screen turns without a keyboard
 * event.
 */
import { Dimensions, Keyboard, type KeyboardEvent } from 'react-native';

it('keeps its height when a turn of the device is not told', () => {
  const heard = new Map<string, (event: KeyboardEvent) => void>();
  jest.spyOn(Keyboard, 'addListener').mockImplementation((name, run) => {
    heard.set(name, run);
    return { remove: () => undefined } as ReturnType<typeof Keyboard.addListener>;
  });
  const window = Dimensions.get('window');
  const turnTo = (height: number) => Dimensions.set({ window, screen: { ...window, height } });
  // Loaded only now, because the module adds its keyboard listeners while it loads and the mock
  // must catch them.
  const keyboard: typeof import('./keyboard') = jest.requireActual('./keyboard.ts');
  const tops: (number | null)[] = [];
  const stop = keyboard.onChange(() => tops.push(keyboard.getTop()));
  const tell = (name: string, screenY: number) =>
    heard.get(name)?.({ duration: 0, endCoordinates: { screenY } } as KeyboardEvent);

  turnTo(1366);
  tell('keyboardDidShow', 1030);
  turnTo(1024);
  // The keyboard is 1366 - 1030 = 336 high, so after the turn its top is at 1024 - 336 = 688.
  expect(tops).toEqual([null, 1030, 688]);
  tell('keyboardDidHide', 1024);
  expect(tops).toEqual([null, 1030, 688, null]);
  stop();
});
