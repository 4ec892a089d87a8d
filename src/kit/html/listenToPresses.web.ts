import type { KeyboardEvent, MouseEvent, PointerEvent } from 'react';

/** In ms, as on phones. */
const longPress = 500;

/** One finger at a time. */
let timer: ReturnType<typeof setTimeout> | undefined;
let wasLong = false;
const release = () => clearTimeout(timer);

/** For an element that is pressed as a whole. */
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
  // The finger scrolls.
  onPointerCancel: release,
  onClick(event: MouseEvent) {
    event.stopPropagation();
    // Who selects words with a mouse presses nothing.
    if (!wasLong && getSelection()?.isCollapsed !== false) onPress();
  },
  onContextMenu(event: MouseEvent) {
    if (onLongPress) event.preventDefault();
  },
  onKeyDown({ key }: KeyboardEvent) {
    if (key === 'Enter') onPress();
  },
});
