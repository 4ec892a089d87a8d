import { cpSync, mkdirSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { fingerprint, run, unlessDone } from '../run.mjs';

const settings = ['.env', 'babel.config.js', 'metro.config.js'];
const ofSettings = ['scripts/runningPlatform.js', 'scripts/transform.js'];

/** Writes a page for the bench. It uses the app's packages and settings, and of its folders those that are named. */
export function writePage(name, folders = []) {
  const folder = resolve(`build/bench/${name}`);
  mkdirSync(folder, { recursive: true });
  cpSync(`scripts/bench/pages/${name}.tsx`, `${folder}/index.tsx`);
  for (const file of settings) cpSync(file, `${folder}/${file === 'metro.config.js' ? 'app.metro.config.js' : file}`);
  // All scripts are linked, whichever of them the settings need now.
  rmSync(`${folder}/scripts`, { recursive: true, force: true });
  symlinkSync(resolve('scripts'), `${folder}/scripts`);
  const paths = { '@/*': [`${resolve('src')}/*`] };
  writeFileSync(`${folder}/tsconfig.json`, JSON.stringify({ compilerOptions: { paths } }));
  writeFileSync(`${folder}/package.json`, JSON.stringify({ name, main: 'index.tsx' }));
  writeFileSync(`${folder}/app.json`, JSON.stringify({ expo: { name, slug: name, web: { bundler: 'metro' } } }));
  writeFileSync(
    `${folder}/metro.config.js`,
    `const config = require('./app.metro.config.js');
config.watchFolders = ${JSON.stringify(['node_modules', ...folders].map((one) => resolve(one)))};
config.resolver.nodeModulesPaths = [${JSON.stringify(resolve('node_modules'))}];
module.exports = config;`,
  );
  return folder;
}

/** Builds such a page as the app itself is built. */
export async function buildPage(name, folders = []) {
  const folder = resolve(`build/bench/${name}`);
  const sources = [`scripts/bench/pages/${name}.tsx`, 'package-lock.json', ...settings, ...ofSettings, ...folders];
  await unlessDone(`${folder}.done`, fingerprint(sources), async () => {
    const { ok, output } = await run('npx', ['expo', 'export', '-p', 'web'], {
      quiet: true,
      cwd: writePage(name, folders),
      env: { CI: '1' },
    });
    if (!ok) throw new Error(output);
  });
  return `${folder}/dist`;
}
