import { useRef } from 'react';

/** The camera reads the same code many times a second: a text is told once, and again after three seconds. */
export function useScans(onText: (text: string) => void): (text: string) => void {
  const last = useRef({ text: '', at: 0 });
  return (text) => {
    const now = performance.now();
    if (text === last.current.text && now - last.current.at < 3000) return;
    last.current = { text, at: now };
    onText(text);
  };
}
