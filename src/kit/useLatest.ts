import { useLayoutEffect, useRef } from 'react';

/** What was drawn last, for answers and events that come later. */
export function useLatest<Value>(value: Value) {
  const latest = useRef(value);
  useLayoutEffect(() => {
    latest.current = value;
  });
  return latest;
}
