import { createContext, useContext } from 'react';
import type { Reading } from './createReadingLog';

/** The page in view. Only those parts of the header that use it are drawn again when a reader turns the page. */
export const ReadingContext = createContext<Reading | null>(null);

export function useReading(): Reading {
  const reading = useContext(ReadingContext);
  if (!reading) throw new Error('No chapter is being read here');
  return reading;
}
