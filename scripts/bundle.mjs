import { readFileSync, rmSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { fingerprint, run, unlessDone } from './run.mjs';

const sources = [
  'src',
  'public',
  'assets',
  'index.tsx',
  '.env',
  'app.json',
  'package-lock.json',
  'metro.config.js',
  'babel.config.js',
  'scripts/bundle.mjs',
  'scripts/runningPlatform.js',
  'scripts/transform.js',
  'modules',
  'firebase.json',
];

export const folderOf = (platform) => `build/${platform}`;

/** The text from which a phone's bytecode is made, so that it can be run here. */
const phone = ['--source-maps', '--no-bytecode', '--no-minify'];

const variants = {
  android: ['-p', 'android', ...phone],
  ios: ['-p', 'ios', ...phone],
  web: ['-p', 'web', '--source-maps'],
  /** Exists in development builds alone. */
  kit: ['-p', 'web', '--dev'],
};

export function phoneScriptOf(platform) {
  const { fileMetadata } = JSON.parse(readFileSync(join(folderOf(platform), 'metadata.json'), 'utf8'));
  return join(folderOf(platform), fileMetadata[platform].bundle);
}

/** Makes bytecode of a phone's script, as the toolkit does for a release. */
async function compile(filename) {
  const { buildHermesBundleAsync } = await import('@expo/metro-config/build/serializer/exportHermes.js');
  const code = readFileSync(filename, 'utf8');
  await buildHermesBundleAsync({ projectRoot: resolve('.'), filename, code, minify: true });
}

/** Builds the app for "android", "ios" or "web", or the "kit" page, into its folder, unless it stands there already. */
export async function bundle(platform, onStart = () => {}) {
  const folder = folderOf(platform);
  await unlessDone(`${folder}.done`, fingerprint(sources), async () => {
    onStart();
    rmSync(folder, { recursive: true, force: true });
    const args = ['expo', 'export', ...variants[platform], '--output-dir', folder];
    const { ok, output } = await run('npx', args, { quiet: true, env: { EXPO_NO_TELEMETRY: '1', CI: '1' } });
    if (!ok) throw new Error(`The ${platform} bundle could not be built.\n${output}`);
    if (variants[platform].includes('--no-bytecode')) await compile(phoneScriptOf(platform));
  });
}
