import type { Route } from '@/kit/navigation';
import { chapterAdapter } from '@/model/adapters/chapterAdapter';
import { fixRemoteChapter } from '@/model/chapters/fixRemoteChapter';
import { readBooks } from '../../school/content/books';
import { logNavigation } from '../../src/common/reports/logNavigation';
import { device } from '../../src/platform/pretend/pretend';

/** Of a thousand breadcrumbs, in ms. */
function timeOf(props: object): number {
  const route = { screen: 'ChapterLecture', props } as Route;
  const from = performance.now();
  for (let times = 0; times < 1000; times++) logNavigation({ method: 'push', route });
  const time = performance.now() - from;
  device.told.length = 0;
  return time;
}

export const name = 'a thousand breadcrumbs of a route that holds a whole chapter, against one id';

export async function run(): Promise<{ measured: number; beside: number; limit: number }> {
  const remote = readBooks()[0]?.chapters[0]?.chapter;
  const chapter = chapterAdapter.fromRemote(fixRemoteChapter(structuredClone(remote), false));
  // In turn, and the shortest of each: others use the machine too.
  const runs = Array.from({ length: 30 }, () => ({
    id: timeOf({ chapterId: chapter.id }),
    whole: timeOf({ chapter }),
  }));
  const beside = Math.min(...runs.map(({ id }) => id));
  return { measured: Math.min(...runs.map(({ whole }) => whole)), beside, limit: 10 };
}
