import { useCallback, useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react';
import type { View } from 'react-native';
import * as keyboard from '@/platform/keyboard';
import { placeInWindow } from '@/platform/placeInWindow';

/** How much of a view the keyboard covers, from below. Where the system has made room by itself, that is nothing. */
export function useCoveredHeight() {
  const ref = useRef<View>(null);
  const top = useSyncExternalStore(keyboard.onChange, keyboard.getTop);
  const [measured, setMeasured] = useState(0);

  const measure = useCallback(() => {
    if (top === null) return;
    placeInWindow(ref.current, (_x, y, _width, height) => setMeasured(Math.max(0, y + height - top)));
  }, [top]);
  useLayoutEffect(measure, [measure]);

  return { coveredHeight: top === null ? 0 : measured, frame: { ref, onLayout: measure } };
}
