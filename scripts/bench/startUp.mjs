import { cpSync, mkdirSync, writeFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { browser } from '../browser.mjs';
import { bundle, folderOf } from '../bundle.mjs';
import { fingerprint, run, unlessDone } from '../run.mjs';

const rounds = 7;

/** Builds a page of its own beside the app, over the same packages. */
async function page(name) {
  const source = `scripts/bench/pages/${name}.tsx`;
  const folder = resolve(`build/bench/${name}`);
  await unlessDone(`${folder}.done`, fingerprint([source, 'package-lock.json']), async () => {
    mkdirSync(folder, { recursive: true });
    cpSync(source, `${folder}/index.tsx`);
    cpSync('babel.config.js', `${folder}/babel.config.js`);
    cpSync('scripts/runningPlatform.js', `${folder}/scripts/runningPlatform.js`);
    writeFileSync(`${folder}/package.json`, JSON.stringify({ name, main: 'index.tsx' }));
    writeFileSync(`${folder}/app.json`, JSON.stringify({ expo: { name, slug: name, web: { bundler: 'metro' } } }));
    writeFileSync(
      `${folder}/metro.config.js`,
      `const config = require('expo/metro-config').getDefaultConfig(__dirname);
config.watchFolders = [${JSON.stringify(resolve('node_modules'))}];
config.resolver.nodeModulesPaths = [${JSON.stringify(resolve('node_modules'))}];
config.resolver.assetExts.push('wasm');
module.exports = config;`,
    );
    const env = { EXPO_PUBLIC_USE_RN_FETCH: '1', CI: '1' };
    const { ok, output } = await run('npx', ['expo', 'export', '-p', 'web'], { quiet: true, cwd: folder, env });
    if (!ok) throw new Error(output);
  });
  return `${folder}/dist`;
}

/** Median ms from opening the page to its first usable screen. */
async function measure(pageFolder, usable) {
  const env = { PAGE_FOLDER: pageFolder, USABLE: usable, ROUNDS: String(rounds), CHROMIUM_PATH: await browser() };
  const args = ['--import', 'tsx', 'scripts/bench/openPage.ts'];
  const { ok, output } = await run(process.execPath, args, { quiet: true, env });
  if (!ok) throw new Error(output);
  return Number(output.trim().split('\n').at(-1));
}

export async function startUp() {
  await bundle('web', { quiet: true });
  const app = await measure(folderOf('web'), 'username-input');
  const packages = await measure(await page('packages'), 'usable');
  const empty = await measure(await page('empty'), 'usable');
  return [
    { name: 'start-up against its packages alone', measured: app, beside: packages, limit: 1.5 },
    { name: 'start-up against an empty page', measured: app, beside: empty, limit: 3 },
  ];
}
