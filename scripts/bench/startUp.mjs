import { cpSync, mkdirSync, writeFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { browser } from '../browser.mjs';
import { bundle, folderOf } from '../bundle.mjs';
import { fingerprint, run, unlessDone } from '../run.mjs';

const settings = ['.env', 'babel.config.js', 'metro.config.js', 'scripts/runningPlatform.js', 'scripts/transform.js'];

/** Builds a page of its own over the app's packages, as the app itself is built. */
async function page(name) {
  const source = `scripts/bench/pages/${name}.tsx`;
  const folder = resolve(`build/bench/${name}`);
  await unlessDone(`${folder}.done`, fingerprint([source, 'package-lock.json', ...settings]), async () => {
    mkdirSync(folder, { recursive: true });
    cpSync(source, `${folder}/index.tsx`);
    for (const file of settings) cpSync(file, `${folder}/${file === 'metro.config.js' ? 'app.metro.config.js' : file}`);
    writeFileSync(`${folder}/package.json`, JSON.stringify({ name, main: 'index.tsx' }));
    writeFileSync(`${folder}/app.json`, JSON.stringify({ expo: { name, slug: name, web: { bundler: 'metro' } } }));
    writeFileSync(
      `${folder}/metro.config.js`,
      `const config = require('./app.metro.config.js');
config.watchFolders = [${JSON.stringify(resolve('node_modules'))}];
config.resolver.nodeModulesPaths = [${JSON.stringify(resolve('node_modules'))}];
module.exports = config;`,
    );
    const { ok, output } = await run('npx', ['expo', 'export', '-p', 'web'], {
      quiet: true,
      cwd: folder,
      env: { CI: '1' },
    });
    if (!ok) throw new Error(output);
  });
  return `${folder}/dist`;
}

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
    [await page('packages'), 'usable'],
    [await page('empty'), 'usable'],
  ]);
  return [
    { name: 'start-up against its packages alone', measured: app, beside: packages, limit: 1.5 },
    { name: 'start-up against an empty page', measured: app, beside: empty, limit: 3, aim: 2.3 },
  ];
}
