import type { KeyboardEvent, MouseEvent, PointerEvent } from 'react';

/** In ms, as on phones. */
const longPress = 500;

/** One timer for the whole page: only one finger presses at a time. */
let timer: ReturnType<typeof setTimeout> | undefined;
let wasLong = false;
const release = () => clearTimeout(timer);

/** The properties of an element that people can press, also by the Enter key. */
export const listenToPresses = (onPress: () => void, onLongPress?: () => void) => ({
  tabIndex: 0,
  onPointerDown({ currentTarget, button }: PointerEvent) {
    release();
    wasLong = false;
    if (!onLongPress || button) return;
    timer = setTimeout(() => {
      wasLong = currentTarget.isConnected;
      if (wasLong) onLongPress();
    }, longPress);
  },
  onPointerUp: release,
  onPointerLeave: release,
  // The finger has begun to scroll.
  onPointerCancel: release,
  onClick(event: MouseEvent) {
    event.stopPropagation();
    // To select words with a mouse is no press.
    if (!wasLong && getSelection()?.isCollapsed !== false) onPress();
  },
  onContextMenu(event: MouseEvent) {
    if (onLongPress) event.preventDefault();
  },
  onKeyDown({ key }: KeyboardEvent) {
    if (key === 'Enter') onPress();
  },
});
