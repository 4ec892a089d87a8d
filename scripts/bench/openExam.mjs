import { browser } from '../browser.mjs';
import { bundle, folderOf } from '../bundle.mjs';
import { run } from '../run.mjs';

/** From the school's reply to a question that can be read. */
export async function openExam() {
  await bundle('web');
  const args = ['--import', 'tsx', 'scripts/bench/pages/openExam.ts'];
  const env = { CHROMIUM_PATH: await browser(), PAGE_FOLDER: folderOf('web') };
  const { ok, output } = await run(process.execPath, args, { quiet: true, env });
  if (!ok) throw new Error(output);
  const [measured, beside] = JSON.parse(output.trim().split('\n').at(-1));
  return { name: 'an exam of 60 questions against one of 3', measured, beside, limit: 2, aim: 1.5 };
}
