import { browser } from '../browser.mjs';
import { bundle, folderOf } from '../bundle.mjs';
import { run } from '../run.mjs';

/** Until the first photo can be seen, beside what the browser takes for it on a plain page. */
export async function openGallery() {
  await bundle('web');
  const args = ['--import', 'tsx', 'scripts/bench/pages/openGallery.ts'];
  const env = { CHROMIUM_PATH: await browser(), PAGE_FOLDER: folderOf('web') };
  const { ok, output } = await run(process.execPath, args, { quiet: true, env });
  if (!ok) throw new Error(output);
  const [measured, beside] = JSON.parse(output.trim().split('\n').at(-1));
  return { name: 'a gallery of 30 photos against its first photo', measured, beside, limit: 6, aim: 4 };
}
