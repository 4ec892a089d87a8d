import { lruMemoize } from 'reselect';

/** `origin` names how the reader moved to the card. */
export const setLectureViewEventProperties = lruMemoize((origin: string) => ({ origin }));

export function getLectureViewEventProperties({ origin }: { origin: string }) {
  return origin;
}
