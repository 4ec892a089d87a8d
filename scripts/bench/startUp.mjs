import { bundle, folderOf } from '../bundle.mjs';
import { buildPage } from './buildPage.mjs';
import { readFigures } from './readFigures.mjs';

/** The shortest ms from opening each page to its first usable screen. */
export async function startUp() {
  await bundle('web');
  const pages = [
    [folderOf('web'), 'username-input'],
    [await buildPage('packages'), 'usable'],
    [await buildPage('empty'), 'usable'],
  ];
  const [app, packages, empty] = await readFigures('scripts/bench/pages/openPages.ts', ...pages.flat());
  return [
    { name: 'start-up against its packages alone', measured: app, beside: packages, limit: 2.5 },
    { name: 'start-up against an empty page', measured: app, beside: empty, limit: 3.6, aim: 2.3 },
  ];
}
