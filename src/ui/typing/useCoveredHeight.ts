import { useCallback, useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react';
import type { View } from 'react-native';
import * as keyboard from '@/platform/keyboard';

/** How much of a view the keyboard covers, from below. Where the system has made room by itself, that is nothing. */
export function useCoveredHeight() {
  const ref = useRef<View>(null);
  const top = useSyncExternalStore(keyboard.onChange, keyboard.getTop);
  const [measured, setMeasured] = useState(0);

  const measure = useCallback(() => {
    if (top === null) return;
    ref.current?.measureInWindow((_x, y, _width, height) => setMeasured(Math.max(0, y + height - top)));
  }, [top]);
  useLayoutEffect(measure, [measure]);

  return { coveredHeight: top === null ? 0 : measured, frame: { ref, onLayout: measure } };
}
