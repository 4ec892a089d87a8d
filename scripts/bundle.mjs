import { rmSync } from 'node:fs';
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
  'scripts/runningPlatform.js',
  'modules',
  'firebase.json',
];

export const folderOf = (platform) => `build/${platform}`;

/** Builds the app for "android", "ios" or "web" into its folder, unless it stands there already. */
export async function bundle(platform, onStart = () => {}) {
  const folder = folderOf(platform);
  await unlessDone(`${folder}.done`, fingerprint(sources), async () => {
    onStart();
    rmSync(folder, { recursive: true, force: true });
    const args = ['expo', 'export', '-p', platform, '--output-dir', folder, '--source-maps'];
    const { ok, output } = await run('npx', args, { quiet: true, env: { EXPO_NO_TELEMETRY: '1', CI: '1' } });
    if (!ok) throw new Error(`The ${platform} bundle could not be built.\n${output}`);
  });
}
