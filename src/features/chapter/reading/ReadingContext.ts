import { createContext, useContext } from 'react';
import type { Reading } from './createReadingLog';

/** The page in view, for the few pieces around the pages that tell of it: only they are drawn again at a turn. */
export const ReadingContext = createContext<Reading | null>(null);

export function useReading(): Reading {
  const reading = useContext(ReadingContext);
  if (!reading) throw new Error('No chapter is being read here');
  return reading;
}
