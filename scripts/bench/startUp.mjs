import { browser } from '../browser.mjs';
import { bundle, folderOf } from '../bundle.mjs';
import { run } from '../run.mjs';
import { buildPage } from './buildPage.mjs';

/** The shortest ms from opening each page to its first usable screen. */
async function measure(pages) {
  const args = ['--import', 'tsx', 'scripts/bench/pages/openPages.ts', ...pages.flat()];
  const { ok, output } = await run(process.execPath, args, { quiet: true, env: { CHROMIUM_PATH: await browser() } });
  if (!ok) throw new Error(output);
  return JSON.parse(output.trim().split('\n').at(-1));
}

export async function startUp() {
  await bundle('web');
  const [app, packages, empty] = await measure([
    [folderOf('web'), 'username-input'],
    [await buildPage('packages'), 'usable'],
    [await buildPage('empty'), 'usable'],
  ]);
  return [
    { name: 'start-up against its packages alone', measured: app, beside: packages, limit: 1.5 },
    { name: 'start-up against an empty page', measured: app, beside: empty, limit: 3, aim: 2.3 },
  ];
}
