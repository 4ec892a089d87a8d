/*
 * Gives the browser a pretended keyboard, whose height comes from `device`, and handles the cursor
 * through the field's own DOM methods.
 */
import { Dimensions, type TextInputInstance } from 'react-native';
import { device, moved } from '@/platform/pretend/pretend';
import type { Stop } from './listeners';

export const getTop = (): number | null =>
  device.keyboardHeight > 0 ? Dimensions.get('window').height - device.keyboardHeight : null;

export const getHeight = (): number => device.keyboardHeight;

// The top depends on the window's height too: with a keyboard of 300, a window that shrinks from
// 800 to 700 moves it from 500 to 400.
Dimensions.addEventListener('change', moved.keyboard.tell);

export const onChange = (run: () => void): Stop => moved.keyboard.add(run);

type BrowserField = TextInputInstance & Partial<Pick<HTMLTextAreaElement, 'value' | 'setSelectionRange'>>;

/** A browser would put the cursor of a new field before its text. */
export function focusAtEnd(field: BrowserField | null): void {
  // Without a field or a text the end is 0.
  const end = field?.value?.length ?? 0;
  field?.focus();
  field?.setSelectionRange?.(end, end);
}

export const select = (field: BrowserField | null, { start, end }: { start: number; end: number }): void =>
  field?.setSelectionRange?.(start, end);
