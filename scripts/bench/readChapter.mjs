import { browser } from '../browser.mjs';
import { bundle, folderOf } from '../bundle.mjs';
import { run } from '../run.mjs';

const speeds = ['', ', with the processor slowed four times'];

/** A long chapter as its readers open and turn it, beside the same pages as plain HTML. */
export async function readChapter() {
  await bundle('web');
  const args = ['--import', 'tsx', 'scripts/bench/pages/readChapter.ts'];
  const env = { CHROMIUM_PATH: await browser(), PAGE_FOLDER: folderOf('web') };
  const { ok, output } = await run(process.execPath, args, { quiet: true, env });
  if (!ok) throw new Error(output);
  const results = JSON.parse(output.trim().split('\n').at(-1));
  return results.flatMap(({ opened, openedPlain, turned, turnedPlain }, index) => [
    { name: `opening a long chapter${speeds[index]}`, measured: opened, beside: openedPlain, limit: 2, aim: 1 },
    { name: `turning all its pages${speeds[index]}`, measured: turned, beside: turnedPlain, limit: 5, aim: 3 },
  ]);
}
