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
  'scripts/transform.js',
  'modules',
  'firebase.json',
];

export const folderOf = (platform) => `build/${platform}`;

/** The kit page exists in development builds alone. */
const variants = { kit: ['-p', 'web', '--dev'] };

/** Builds the app for "android", "ios" or "web", or the "kit" page, into its folder, unless it stands there already. */
export async function bundle(platform, onStart = () => {}) {
  const folder = folderOf(platform);
  await unlessDone(`${folder}.done`, fingerprint(sources), async () => {
    onStart();
    rmSync(folder, { recursive: true, force: true });
    const variant = variants[platform] ?? ['-p', platform, '--source-maps'];
    const args = ['expo', 'export', ...variant, '--output-dir', folder];
    const { ok, output } = await run('npx', args, { quiet: true, env: { EXPO_NO_TELEMETRY: '1', CI: '1' } });
    if (!ok) throw new Error(`The ${platform} bundle could not be built.\n${output}`);
  });
}
