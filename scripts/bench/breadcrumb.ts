import type { Route } from '@/kit/navigation';
import { chapterAdapter } from '@/model/adapters/chapterAdapter';
import { fixRemoteChapter } from '@/model/chapters/fixRemoteChapter';
import { readBooks } from '../../school/content/books';
import { logNavigation } from '../../src/common/reports/logNavigation';
import { device } from '../../src/platform/pretend/pretend';

/** How long the work takes a hundred times, in ms. */
function timeOf(work: () => void): number {
  const from = performance.now();
  for (let times = 0; times < 100; times++) work();
  return performance.now() - from;
}

export const name = 'a hundred breadcrumbs of a route that holds a whole book, against writing that book out';

export async function run(): Promise<{ measured: number; beside: number; limit: number }> {
  const book = readBooks()[0]?.chapters.map(({ chapter }) =>
    chapterAdapter.fromRemote(fixRemoteChapter(structuredClone(chapter), false)),
  );
  const props: object = { book };
  const route = { screen: 'ChapterLecture', props } as Route;
  // Both take turns, and the shortest time of each counts: others use the machine, too.
  const runs = Array.from({ length: 30 }, () => {
    const breadcrumbs = timeOf(() => logNavigation({ method: 'push', route }));
    device.told.length = 0;
    return { breadcrumbs, written: timeOf(() => JSON.stringify(book)) };
  });
  const beside = Math.min(...runs.map(({ written }) => written));
  return { measured: Math.min(...runs.map(({ breadcrumbs }) => breadcrumbs)), beside, limit: 0.5 };
}
