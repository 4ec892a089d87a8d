import { chapterAdapter } from '@/model/adapters/chapterAdapter';
import { fixRemoteChapter } from '@/model/chapters/fixRemoteChapter';
import { readBooks } from '../../school/content/books';

/** All chapters of the sample books as one, repeated until its text has about that many MB. */
export function writeLongChapter(megabytes: number): string {
  const chapters = readBooks().flatMap((book) => book.chapters.map(({ chapter }) => chapter));
  const repeats = Math.ceil((megabytes * 1024 ** 2) / JSON.stringify(chapters).length);
  const all = Array.from({ length: repeats }, () => chapters).flat();
  return JSON.stringify({
    ...chapters[0],
    cards: all.flatMap(({ cards }) => cards),
    classroom_exercises: all.flatMap(({ classroom_exercises }) => classroom_exercises),
    proposed_exercises: all.flatMap(({ proposed_exercises }) => proposed_exercises),
    exam_exercises: all.flatMap(({ exam_exercises }) => exam_exercises),
  });
}

/** In ms. */
export function timeOf(work: () => unknown): number {
  const from = performance.now();
  work();
  return performance.now() - from;
}

export const name = 'a chapter of 5 MB made from its text, against parsing alone';

/** Both times are in ms. `limit` is how many times as long as `beside` the measured work may take. */
export async function run(): Promise<{ measured: number; beside: number; limit: number }> {
  const text = writeLongChapter(5);
  // Both take turns, and the shortest time of each counts: others use the machine, too.
  const runs = Array.from({ length: 60 }, () => ({
    parsed: timeOf(() => JSON.parse(text)),
    made: timeOf(() => chapterAdapter.fromRemote(fixRemoteChapter(JSON.parse(text), false))),
  }));
  const beside = Math.min(...runs.map(({ parsed }) => parsed));
  return { measured: Math.min(...runs.map(({ made }) => made)), beside, limit: 5 };
}
