import { Dimensions, Keyboard, type KeyboardEvent, type TextInputInstance } from 'react-native';
import { createListeners, type Stop } from './listeners';
import { Platform } from './Platform';

/**
 * From the screen's lower edge to the keyboard's top; 0 while the keyboard is hidden. The top itself isn't kept: it
 * moves when the device turns, maybe without a keyboard event.
 */
let height = 0;
const changes = createListeners();
const getBottom = () => Dimensions.get('screen').height;

function move(event: KeyboardEvent | null) {
  // Views that make room for the keyboard move along with it.
  if (event) Keyboard.scheduleLayoutAnimation(event);
  // An iPhone that is set to fade things in may give 0 as the keyboard's top, as if it covered the whole screen.
  const top = event?.endCoordinates.screenY;
  height = top ? getBottom() - top : 0;
  changes.tell();
}

// On Android there are no events before the keyboard moves, only afterwards.
const tense = Platform.OS === 'ios' ? 'Will' : 'Did';
Keyboard.addListener(`keyboard${tense}Show`, move);
Keyboard.addListener(`keyboard${tense}Hide`, () => move(null));
Dimensions.addEventListener('change', changes.tell);

/** Where the keyboard begins, measured in the window. Null while it is hidden. */
export const getTop = (): number | null => (height > 0 ? getBottom() - height : null);

export const getHeight = (): number => height;

export const onChange = (run: () => void): Stop => changes.add(run);

/** Lets a writer go on with a field's text: Android and iOS put the cursor at its end by themselves. */
export const focusAtEnd = (field: TextInputInstance | null): void => field?.focus();

/** Selects the text from `start` to `end`, or puts the cursor there where both are the same. */
export const select = (field: TextInputInstance | null, { start, end }: { start: number; end: number }): void =>
  field?.setSelection(start, end);
