import { useState } from 'react';
import type { ContentCard } from '@/model/models/ContentCard';

/**
 * The index of the page that a reader is on, and how they turn to another. A new version of the chapter may have the
 * page at another place. If it no longer has the page, the index stays, and can be beyond the last page.
 */
export function usePageInView(cards: readonly Pick<ContentCard, 'id'>[], firstIndex: number) {
  const [wanted, setWanted] = useState({ index: firstIndex, id: cards[firstIndex]?.id });
  const turnTo = (index: number) => setWanted({ index, id: cards[index]?.id });
  const isInPlace = cards[wanted.index]?.id === wanted.id;
  const place = isInPlace ? wanted.index : cards.findIndex(({ id }) => id === wanted.id);
  return [place < 0 ? wanted.index : place, turnTo] as const;
}
