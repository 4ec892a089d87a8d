// node scripts/bundleBorders.mjs <android|ios|web> <folder of an export with source maps>
// Fails when a phone's bundle holds the pretended device, or the web bundle what only runs on phones. Neither may hold
// the kit, which only developers see.
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';

const [platform, folder] = process.argv.slice(2);
if (!['android', 'ios', 'web'].includes(platform) || !folder) {
  console.error('usage: node scripts/bundleBorders.mjs <android|ios|web> <export folder>');
  process.exit(2);
}

const phonePackages = [
  '@intercom/intercom-react-native',
  '@react-native-firebase',
  '@sentry/react-native',
  'expo-in-app-updates',
  'expo-media-library',
  'expo-secure-store',
  'mixpanel-react-native',
  'react-native-onesignal',
  'react-native-webview',
  'react-native-zip-archive',
];
const ofOtherDevices =
  platform === 'web'
    ? new RegExp(`/node_modules/(${phonePackages.join('|')})/`)
    : /\/src\/(platform\/pretend\/|.*\.(web|jest)\.tsx?$)/;
const isForeign = (source) => ofOtherDevices.test(source) || source.includes('/src/app/development/');

const sources = readdirSync(folder, { recursive: true })
  .filter((name) => name.endsWith('.map') && name.split(/[\\/]/).includes(platform))
  .flatMap((name) => JSON.parse(readFileSync(join(folder, name), 'utf8')).sections)
  .flatMap(({ map }) => map.sources)
  .map((source) => `/${source}`);
if (!sources.some((source) => source.includes('/src/platform/'))) {
  console.error(`${folder} holds no source map of an ${platform} bundle of this app`);
  process.exit(1);
}

const found = [...new Set(sources.filter(isForeign))];
for (const source of found) console.error(`The ${platform} bundle holds ${source.slice(1)}`);
process.exit(found.length ? 1 : 0);
