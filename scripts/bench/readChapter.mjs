import { bundle } from '../bundle.mjs';
import { readFigures } from './readFigures.mjs';

const speeds = ['', ', with the processor slowed four times'];

/** A long chapter as its readers open and turn it, beside the same pages as plain HTML. */
export async function readChapter() {
  await bundle('web');
  const results = await readFigures('scripts/bench/pages/readChapter.ts');
  return results.flatMap(({ opened, openedPlain, turned, turnedPlain }, index) => [
    { name: `opening a long chapter${speeds[index]}`, measured: opened, beside: openedPlain, limit: 2, aim: 1 },
    { name: `turning all its pages${speeds[index]}`, measured: turned, beside: turnedPlain, limit: 5, aim: 3 },
  ]);
}
