import { useEffect, useRef } from 'react';
import type { VectorAnimationProps } from './VectorAnimation';

const numberOf = (source: object, key: string) =>
  Number(Object.entries(source).find(([name]) => name === key)?.[1]) || 0;

/** Gives a function that calls `onEnd` once for each play. A timer calls it, too, if the player reports no end. */
export function useAnimationEnd({ source, playing, loop, frames, onEnd }: VectorAnimationProps): () => void {
  const [first, last] = frames ?? [numberOf(source, 'ip'), numberOf(source, 'op')];
  const ms = ((last - first) / (numberOf(source, 'fr') || 30)) * 1000;
  const isRunning = useRef(false);
  const latest = useRef(onEnd);
  useEffect(() => {
    latest.current = onEnd;
  });
  const end = useRef(() => {
    if (!isRunning.current) return;
    isRunning.current = false;
    latest.current?.();
  });

  useEffect(() => {
    if (!playing || loop) return;
    isRunning.current = true;
    const timer = setTimeout(end.current, ms + 1000);
    return () => {
      clearTimeout(timer);
      isRunning.current = false;
    };
  }, [playing, loop, ms]);
  return end.current;
}
