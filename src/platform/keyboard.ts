import { Dimensions, Keyboard, type KeyboardEvent, type TextInputInstance } from 'react-native';
import { createListeners, type Stop } from './listeners';
import { Platform } from './Platform';

/** Up to the lower edge of the screen: a turn that isn't told moves the keyboard with that edge. 0 while it is hidden. */
let height = 0;
const changes = createListeners();
const getBottom = () => Dimensions.get('screen').height;

function move(event: KeyboardEvent | null) {
  // What makes room moves along with the keyboard.
  if (event) Keyboard.scheduleLayoutAnimation(event);
  // iPhones that are to fade instead of moving may tell no place: the keyboard would cover everything.
  const top = event?.endCoordinates.screenY;
  height = top ? getBottom() - top : 0;
  changes.tell();
}

// Android tells of it only afterwards.
const tense = Platform.OS === 'ios' ? 'Will' : 'Did';
Keyboard.addListener(`keyboard${tense}Show`, move);
Keyboard.addListener(`keyboard${tense}Hide`, () => move(null));
Dimensions.addEventListener('change', changes.tell);

/** Where the keyboard begins, measured in the window. Null while it is hidden. */
export const getTop = (): number | null => (height > 0 ? getBottom() - height : null);

export const getHeight = (): number => height;

export const onChange = (run: () => void): Stop => changes.add(run);

/** To go on with its text. */
export const focusAtEnd = (field: TextInputInstance | null): void => field?.focus();

/** Puts the cursor there, or marks a part of the text. */
export const select = (field: TextInputInstance | null, { start, end }: { start: number; end: number }): void =>
  field?.setSelection(start, end);
