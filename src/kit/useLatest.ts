import { useLayoutEffect, useRef } from 'react';

/** The value as it was drawn last, for functions that run later. */
export function useLatest<Value>(value: Value) {
  const latest = useRef(value);
  useLayoutEffect(() => {
    latest.current = value;
  });
  return latest;
}
