import type { ViewInstance } from 'react-native';

type Tell = (x: number, y: number, width: number, height: number) => void;

/**
 * Tells where a view stands, measured as touches and the keyboard are. Android's own `measureInWindow` begins below the
 * status bar, behind which the app is drawn. Nothing is told of a view that is gone.
 */
export const placeInWindow = (view: ViewInstance | null, tell: Tell): void =>
  view?.measure((_x, _y, width, height, pageX, pageY) => tell(pageX, pageY, width, height));
