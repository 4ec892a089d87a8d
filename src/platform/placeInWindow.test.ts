import type { ViewInstance } from 'react-native';

it('finds a view where a finger touches it, also behind the status bar of Android', () => {
  const { placeInWindow }: typeof import('./placeInWindow') = jest.requireActual('./placeInWindow.ts');
  // The answers of a phone with a status bar of 49 points.
  const button = {
    measure: (tell) => tell(0, 8, 62, 40, 51, 235),
    measureInWindow: (tell) => tell(51, 186, 62, 40),
  } as Pick<ViewInstance, 'measure' | 'measureInWindow'> as ViewInstance;
  const tell = jest.fn();
  placeInWindow(button, tell);
  expect(tell).toHaveBeenCalledWith(51, 235, 62, 40);
});
