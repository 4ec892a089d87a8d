import { cpSync, mkdirSync, writeFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { fingerprint, run, unlessDone } from '../run.mjs';

const settings = ['.env', 'babel.config.js', 'metro.config.js', 'scripts/runningPlatform.js', 'scripts/transform.js'];

/** Builds a page of its own over the app's packages, and over these of its folders, as the app itself is built. */
export async function buildPage(name, folders = []) {
  const source = `scripts/bench/pages/${name}.tsx`;
  const folder = resolve(`build/bench/${name}`);
  await unlessDone(`${folder}.done`, fingerprint([source, 'package-lock.json', ...settings, ...folders]), async () => {
    mkdirSync(folder, { recursive: true });
    cpSync(source, `${folder}/index.tsx`);
    for (const file of settings) cpSync(file, `${folder}/${file === 'metro.config.js' ? 'app.metro.config.js' : file}`);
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
    const { ok, output } = await run('npx', ['expo', 'export', '-p', 'web'], {
      quiet: true,
      cwd: folder,
      env: { CI: '1' },
    });
    if (!ok) throw new Error(output);
  });
  return `${folder}/dist`;
}
