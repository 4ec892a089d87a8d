import { browser } from '../browser.mjs';
import { folderOf } from '../bundle.mjs';
import { run } from '../run.mjs';

/** In ms. Most scripts take a minute or two. One whose page never shows what it waits for would run forever. */
const longest = 10 * 60_000;

/** Runs a script with its arguments, and reads what it prints last. */
export async function readFigures(...script) {
  const env = { CHROMIUM_PATH: await browser(), PAGE_FOLDER: folderOf('web') };
  const options = { quiet: true, env, timeout: longest };
  const { ok, output } = await run(process.execPath, ['--import', 'tsx', ...script], options);
  if (!ok) throw new Error(`${script[0]} gave no figures.\n${output}`);
  return JSON.parse(output.trim().split('\n').at(-1));
}
