import { useEffect, useState } from 'react';
import { buildIndexForChapterDescriptions, type ChapterSearchIndex } from '@/model/chapters/chapterSearchIndex';
import type { ChapterDescription } from '@/model/records/chapter';

/** In ms. After so long the indexing makes a short pause, or the app could not react to typed letters. */
const portion = 8;

/**
 * Indexes the chapters while people already type. Gives null until the first index is complete. After a change of the
 * chapters, the older index serves until the new one is complete.
 */
export function useChapterSearchIndex<Description extends ChapterDescription>(descriptions: readonly Description[]) {
  const [index, setIndex] = useState<ChapterSearchIndex<Description> | null>(null);
  useEffect(() => {
    const begun = buildIndexForChapterDescriptions<Description>([]);
    let timer: ReturnType<typeof setTimeout>;
    let next = 0;
    const goOn = () => {
      for (const end = performance.now() + portion; next < descriptions.length && performance.now() < end; next += 10) {
        buildIndexForChapterDescriptions(descriptions.slice(next, next + 10), begun);
      }
      if (next < descriptions.length) timer = setTimeout(goOn);
      else setIndex(begun);
    };
    timer = setTimeout(goOn);
    return () => clearTimeout(timer);
  }, [descriptions]);
  return index;
}
