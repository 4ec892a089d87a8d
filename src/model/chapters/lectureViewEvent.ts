import { lruMemoize } from 'reselect';

/** `origin` names how the reader moved to the card. The same origin gives the very same payload. */
export const setLectureViewEventProperties = lruMemoize((origin: string) => ({ origin }));

export function getLectureViewEventProperties({ origin }: { origin: string }) {
  return origin;
}
