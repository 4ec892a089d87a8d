import { browser } from '../browser.mjs';
import { bundle, folderOf } from '../bundle.mjs';
import { run } from '../run.mjs';

/** Until a screen of the app can be read, beside a measure that its page takes, too. */
const screens = [
  { page: 'openGallery', name: 'a gallery of 30 photos against its first photo', limit: 6, aim: 4 },
  { page: 'openActivityList', name: 'a list of 300 activities against plain HTML', limit: 1 },
  { page: 'openExam', name: 'an exam of 60 questions against one of 3', limit: 2, aim: 1.5 },
];

export async function* openScreens() {
  await bundle('web');
  const env = { CHROMIUM_PATH: await browser(), PAGE_FOLDER: folderOf('web') };
  for (const { page, ...screen } of screens) {
    const args = ['--import', 'tsx', `scripts/bench/pages/${page}.ts`];
    const { ok, output } = await run(process.execPath, args, { quiet: true, env });
    if (!ok) throw new Error(output);
    const [measured, beside] = JSON.parse(output.trim().split('\n').at(-1));
    yield { ...screen, measured, beside };
  }
}
