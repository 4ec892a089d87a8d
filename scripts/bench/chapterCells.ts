import { range } from 'es-toolkit';
import { chapterAdapter } from '@/model/adapters/chapterAdapter';
import { fixRemoteChapter } from '@/model/chapters/fixRemoteChapter';
import { timeOf, writeLongChapter } from './chapter';

/** Returns how many ms the chapters take. Records can be prepared only once, so each call makes new ones. */
function prepare(texts: string[]): number {
  const records = texts.map((text) => fixRemoteChapter(JSON.parse(text), false));
  return timeOf(() => records.map(chapterAdapter.fromRemote));
}

export const name = 'preparing a chapter with ten times the cells';

export async function run(): Promise<{ measured: number; beside: number; limit: number }> {
  const [text, longText] = [writeLongChapter(0.5), writeLongChapter(5)];
  // Ten short chapters at once fill the memory as the long one does, which costs time, too.
  const tenTexts = range(10).map(() => text);
  const runs = range(60).map(() => ({ ten: prepare(tenTexts), long: prepare([longText]) }));
  const beside = Math.min(...runs.map(({ ten }) => ten)) / tenTexts.length;
  return { measured: Math.min(...runs.map(({ long }) => long)), beside, limit: 15 };
}
