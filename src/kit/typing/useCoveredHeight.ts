import { clamp } from 'es-toolkit';
import { useCallback, useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react';
import type { ViewInstance } from 'react-native';
import * as keyboard from '@/platform/keyboard';
import { placeInWindow } from '@/platform/placeInWindow';

/** How much of a view the keyboard covers, from below. Where the system has made room by itself, that is nothing. */
export function useCoveredHeight() {
  const ref = useRef<ViewInstance>(null);
  const top = useSyncExternalStore(keyboard.onChange, keyboard.getTop);
  const [bottom, setBottom] = useState(0);

  const measure = useCallback(() => {
    if (keyboard.getTop() === null) return;
    placeInWindow(ref.current, (_x, y, _width, height) => setBottom(y + height));
  }, []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: while no keyboard stands, the view is not measured
  useLayoutEffect(measure, [measure, top]);

  // While the device turns, `bottom` may still be that of the old window, and the difference far too large.
  const coveredHeight = top === null ? 0 : clamp(bottom - top, 0, keyboard.getHeight());
  return { coveredHeight, frame: { ref, onLayout: measure } };
}
